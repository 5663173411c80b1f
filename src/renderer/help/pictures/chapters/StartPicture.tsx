import { Btn, Say } from '../mockParts.tsx'

export const StartPicture = () => (
  <div className="mock" style={{ height: 250, padding: 20 }}>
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
          <Btn primary>
            <Say k="first.start" />
          </Btn>
        </span>
      </div>
      <div className="mock-box">
        <strong>
          <Say k="first.lookAround" />
        </strong>
        <span>Acme Logistics</span>
        <span>
          <Btn>
            <Say k="first.openExample" />
          </Btn>
        </span>
      </div>
      <div className="mock-box">
        <strong>
          <Say k="first.carryOn" />
        </strong>
        <span>
          <Btn>
            <Say k="menu.open" />
          </Btn>
        </span>
        <span>
          <Btn>
            <Say k="menu.connect" />
          </Btn>
        </span>
      </div>
    </div>
  </div>
)
