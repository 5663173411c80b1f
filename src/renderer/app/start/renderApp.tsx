import { createRoot } from 'react-dom/client'

const root = document.getElementById('root')
if (!root) throw new Error('The page has no root to draw in.')
createRoot(root).render(<h1>Brackwyn Redidizev</h1>)
