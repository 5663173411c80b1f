import { Btn, Say } from '../mockParts.tsx'

export const StartPicture = () => (
  <div className="mock" style={{ padding: 20 }}>
    <div className="mock-title">
      <Say k="first.brand" />
    </div>
    <div className="mock-columns" style={{ marginTop: 16 }}>
      <div className="mock-box">
        <strong>
          <Say k="first.startOwn" />
        </strong>
        <span className="mock-find">Acme Logistics</span>
        <span>
          <Btn primary k="first.start" />
        </span>
      </div>
      <div className="mock-box">
        <strong>
          <Say k="first.lookAround" />
        </strong>
        <span>Acme Logistics</span>
        <span>
          <Btn k="first.openExample" />
        </span>
      </div>
      <div className="mock-box">
        <strong>
          <Say k="first.carryOn" />
        </strong>
        <span>
          <Btn k="menu.open" />
        </span>
        <span>
          <Btn k="picker.chooseFolder" />
        </span>
      </div>
    </div>
  </div>
)
