import { Say } from '../mockParts.tsx'
import { MockScreen } from '../MockScreen.tsx'

const COLUMNS = [
  {
    title: 'landscape.applications',
    names: ['Order Management', 'Warehouse Management', 'Billing', 'Dispatch'],
    picked: 1,
  },
  {
    title: 'register.tabServices',
    names: ['Container platform', 'Message brokering', 'Managed database', 'Identity'],
    picked: 0,
  },
  { title: 'landscape.platforms', names: ['Cloud environment', 'OpenShift  16', 'Event broker'], picked: 1 },
]

export const TechnologyPicture = () => (
  <MockScreen trail={['Acme Logistics', 'Shared platforms']} tabs={['Technology landscape']} on={0} crop>
    <div className="mock-columns">
      {COLUMNS.map(({ title, names, picked }) => (
        <div key={title} className="mock-home">
          <strong>
            <Say k={title} />
          </strong>
          {names.map((name, at) => (
            <div key={name} className="mock-box" data-on={at === picked}>
              {name}
            </div>
          ))}
        </div>
      ))}
    </div>
  </MockScreen>
)
