/*
 * Checks the first values of new layers, their independence from each other, and when a scene is
 * given a base.
 */
import { expect, test } from 'vitest'
import { createBaseSolidLayer, createLayerObject, ensureBaseLayer } from './layer-factory'
import type { ScenePreset } from './scene'

// Blend follows the category, not the type: a 'bg_' type among the generadores gets 'screen'. Only
// the first '+ ' leaves the label, so the later one in 'Placa Reloj + QR' stays.
test.each([
  ['fondos', 'bg_gradient', '+ Gradient Ramp', 'Gradient Ramp', 'source-over'],
  ['generadores', 'bg_flag_mesh', '+ Bandera 3D Poligonal', 'Bandera 3D Poligonal', 'screen'],
  ['placas', 'placa_text', 'Placa + Reloj + QR', 'Placa Reloj + QR', 'source-over'],
] as const)('a new layer of %s: %s', (cat, type, label, name, blend) => {
  expect(createLayerObject(cat, type, label)).toMatchObject({ cat, type, name, blend })
})

test('new layers share no records', () => {
  const [first, second] = [1, 2].map(() => createLayerObject('placas', 'placa_text', 'Placa'))
  if (first?.textItems?.[0]) first.textItems[0].text = 'changed'
  first?.layerColors?.push('#000000')
  expect(second?.textItems?.[0]?.text).toBe('¡BIENVENIDOS A CASA!')
  expect(second?.layerColors).toHaveLength(3)
  expect(second?.id).not.toBe(first?.id)
})

const words = createLayerObject('generadores', 'gen_jesus', 'Texto')
/**
 * Not marked as a base, so only its type can keep a second one from being added.
 */
const solid = { ...createBaseSolidLayer('#123456'), isBase: false }

test.each<[string, Omit<ScenePreset, 'layers'> & Partial<ScenePreset>, object[]]>([
  ['without a stack', { id: 's', name: '' }, [{ type: 'bg_solid', visible: true, opacity: 1 }]],
  [
    'of an overlay',
    { id: 's', name: '', isOverlay: true, layers: [words] },
    [{ isBase: true, visible: false, opacity: 0 }, { type: 'gen_jesus' }],
  ],
  ['with a solid further up', { id: 's', name: '', layers: [words, solid] }, [{ type: 'gen_jesus' }, solid]],
  [
    'with another layer as its base',
    { id: 's', name: '', layers: [{ ...words, isBase: true }] },
    [{ type: 'gen_jesus', isBase: true }],
  ],
])('the base of a scene %s', (_, scene, layers) => {
  // `ensureBaseLayer` changes the scene it is given, hence the clone. Array lengths are compared
  // too, so a surplus base would fail.
  expect(ensureBaseLayer(structuredClone(scene)).layers).toMatchObject(layers)
})
