import { createRoot } from 'react-dom/client'

const root = document.body.appendChild(document.createElement('div'))
createRoot(root).render(<h1>Acme</h1>)
