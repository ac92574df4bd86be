import './type-families.css'

export { loadTypeFamilies } from './load-families'
