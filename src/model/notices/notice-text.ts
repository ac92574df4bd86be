/** The first texts of a call; {X} stands for the plate or number. */
export const usualCalls = {
  vehicles: 'Patente {X} acercarse a informes',
  kids: 'Kids #{X} acercarse a 1er piso',
}

/** By a function, since "$&" in a value from a phone is text. */
export const formatNoticeTpl = (template: string | undefined, value: string, fallback: string): string =>
  (template || fallback).replace(/\{x\}/gi, () => value || '—')

/** What is known of a car without its plate. */
export interface CarLook {
  brand: string
  model: string
  colorDesc: string
}

const written = (text = '') => text.trim().toUpperCase()

export const tidyCar = ({ brand, model, colorDesc }: CarLook): CarLook => ({
  brand: written(brand),
  model: written(model),
  colorDesc: written(colorDesc),
})

const parts = (car: CarLook) => Object.values(tidyCar(car))

export const carWords = (car: CarLook): string => parts(car).filter(Boolean).join(' ')

export function formatVehicleNoPlateMessage(car: CarLook, template?: string): string {
  const named = `Vehículo ${carWords(car) || '—'}`
  const call = template || usualCalls.vehicles
  const plate = /patente\s*\{x\}/i
  return plate.test(call) ? call.replace(plate, () => named) : `${named} acercarse a informes`
}

const NO_PLATE = 'NOPLATE:'

/** How phones write a car without plate: "NOPLATE:TOYOTA|HILUX|BLANCO". */
export const carCode = (car: CarLook): string => NO_PLATE + parts(car).join('|')

/** The car of such a value, or nothing when it is a plate. */
export function readCarCode(value: string): CarLook | undefined {
  const code = written(value)
  if (!code.startsWith(NO_PLATE)) return undefined
  const [brand = '', model = '', colorDesc = ''] = code.slice(NO_PLATE.length).split('|').map(written)
  return { brand, model, colorDesc }
}

/** A plate, number or car as people read it. */
export function callWords(value: string): string {
  const car = readCarCode(value)
  return car ? carWords(car) : value
}
