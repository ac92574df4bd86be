/** Waves, turns and projects the cloth; works out its light once a triangle (`facets` 1) or once a knot. */
export const vertexShader = `
  attribute vec2 knot;
  attribute vec3 corner;
  attribute vec2 centre;
  uniform vec2 wind;
  uniform float amplitude;
  uniform vec3 turn;
  uniform float aspect;
  uniform float facets;
  varying vec2 at;
  varying vec3 edges;
  varying float light;

  float height(vec2 p) {
    return amplitude * (0.28 + 0.72 * p.x) *
      (0.65 * sin(8.5 * p.x + 2.2 * p.y - wind.x) + 0.35 * cos(4.5 * p.x - 3.1 * p.y - wind.y));
  }

  vec2 turned(vec2 v, float angle) {
    return vec2(v.x * cos(angle) - v.y * sin(angle), v.x * sin(angle) + v.y * cos(angle));
  }

  vec3 rotated(vec3 v) {
    v.xy = turned(v.xy, turn.z);
    v.zx = turned(v.zx, turn.y);
    v.yz = turned(v.yz, turn.x);
    return v;
  }

  void main() {
    vec2 p = mix(knot, centre, facets);
    vec2 e = vec2(0.018, 0.0);
    vec2 slope = vec2(height(p + e.xy) - height(p - e.xy), height(p + e.yx) - height(p - e.yx)) /
      (2.0 * e.x * vec2(1.62, 1.02));
    vec3 normal = normalize(vec3(-slope.x, slope.y, 1.0));
    light = dot(rotated(normal), normalize(vec3(-0.45, 0.55, 0.70))) - 0.52;

    vec3 cloth = rotated(vec3((knot.x - 0.5) * 1.62, (0.5 - knot.y) * 1.02, height(knot)));
    float distance = max(0.45, 2.35 - cloth.z);
    vec2 place = 2.35 * cloth.xy / (0.58 * vec2(aspect, 1.0));
    gl_Position = vec4(place, distance - 0.9, distance);

    at = knot;
    edges = corner;
  }`

/** Shades the cloth. `softRim` smooths its outer edge where the context does not smooth edges itself. */
export const fragmentShader = (softRim: boolean): string => `
  ${softRim ? '#extension GL_OES_standard_derivatives : enable' : ''}
  precision highp float;
  uniform sampler2D picture;
  uniform float facets;
  uniform float gloss;
  uniform float shadow;
  uniform float brightness;
  uniform float contrast;
  uniform float grid;
  varying vec2 at;
  varying vec3 edges;
  varying float light;

  void main() {
    vec4 texel = texture2D(picture, at);
    vec3 colour = ((texel.rgb - 0.5) * contrast + 0.5) * brightness;

    if (light > 0.0) {
      colour = mix(colour, vec3(1.0), clamp(pow(max(0.001, 1.65 * light), 1.25) * 0.55 * gloss, 0.0, 0.72));
    } else {
      colour = mix(colour, vec3(0.0), clamp(pow(max(0.001, -1.55 * light), 1.15) * 0.75 * shadow, 0.0, 0.82));
    }

    float edge = min(edges.x, min(edges.y, edges.z));
    if (grid > 0.5 && edge < 0.035) colour = mix(colour, vec3(1.0), 0.38);
    else if (facets > 0.5 && edge < 0.018) colour = mix(colour, vec3(1.0), 0.06);

    float alpha = texel.a;
    ${softRim ? 'vec2 rim = (0.5 - abs(at - 0.5)) / fwidth(at); alpha *= clamp(min(rim.x, rim.y), 0.0, 1.0);' : ''}
    gl_FragColor = vec4(clamp(colour, 0.0, 1.0) * alpha, alpha);
  }`
