#include "art/TrackShaders.h"

#include "engine/render/Shader.h"

namespace lumaro {

// The track is straight; what lies on it is only drawn as if it bent down and faded towards the far end. The track's view
// tells all shaders where: bands of world y and z, from their start over so much.
static constexpr const char* kOnTrack = R"(
#ifdef VERTEX
uniform vec4 _TrackBendDirection;  // where to, in y and z, and how strongly
uniform vec4 _TrackBendData;
uniform vec4 _TrackFadeData;
const float kBend = 2.0;
float Band(vec4 band, vec3 world) {
  return clamp(dot(world.yz - band.xy, band.zw) / max(dot(band.zw, band.zw), 1e-9), 0.0, 1.0);
}
vec3 Bent(vec3 world) {
  float share = Band(_TrackBendData, world);
  world.yz += _TrackBendDirection.xy * _TrackBendDirection.z * kBend * share * share;
  return world;
}
float Shown(vec3 world) { return 1.0 - Band(_TrackFadeData, world); }
#endif
)";

static constexpr const char* kSheet = R"(
#ifdef VERTEX
uniform vec4 _MainTex_ST;  // = 1 1 0 0
#ifdef LOCAL_FADE
uniform vec4 _LocalFadeData;
#endif
out vec2 uv;
out vec4 tint;
void main() {
  vec3 world = Placed(aPosition);
  uv = aUv0.xy * _MainTex_ST.xy + _MainTex_ST.zw;
  tint = aColor;
  tint.a *= Shown(world);
#ifdef LOCAL_FADE
  tint.a *= 1.0 - Band(_LocalFadeData, world);
#endif
  gl_Position = Seen(Bent(world));
}
#else
uniform sampler2D _MainTex;
uniform vec4 _Color;  // = 1 1 1 1
in vec2 uv;
in vec4 tint;
void main() { color = texture(_MainTex, uv) * tint * _Color; }
#endif
)";

// Notes are painted in their vertices' colours. How far a place is lit is looked up by the direction in which it faces:
// grey 0.5 leaves the paint as it is. The paint of some places, told by uv0.x, takes less of that light.
static constexpr const char* kNote = R"(
#ifdef VERTEX
out vec4 paint;
out vec3 facing;
out float plain;
void main() {
  vec3 world = Placed(aPosition);
  paint = aColor;
  paint.a *= Shown(world);
  facing = Turned(aNormal);
  plain = aUv0.x;
  gl_Position = Seen(Bent(world));
}
#else
uniform sampler2D _MatCap;
uniform vec4 _SolidColor;           // = 1 1 1 1
uniform float _SolidColorOverride;  // 1: nothing but that colour
in vec4 paint;
in vec3 facing;
in float plain;
void main() {
  vec3 light = texture(_MatCap, normalize(facing).xy * 0.5 + 0.5).rgb;
  vec3 lit = mix(2.0 * light * paint.rgb, mix(paint.rgb, vec3(1.0), 2.0 * light - 1.0), step(0.5, light));
  vec3 body = mix(lit, paint.rgb, plain) * _SolidColor.rgb;
  color = vec4(mix(body, _SolidColor.rgb, _SolidColorOverride), paint.a * _SolidColor.a);
}
#endif
)";

// Its tint's alpha is how strongly it glows.
static constexpr const char* kHaze = R"(
#ifdef VERTEX
out vec2 uv;
out float shown;
void main() {
  vec3 world = Placed(aPosition);
  uv = aUv0.xy;
  shown = Shown(world) * aColor.a;
  gl_Position = Seen(Bent(world));
}
#else
uniform sampler2D _MainTex;
uniform vec4 _TintColor;
uniform vec4 _SolidColor;  // = 1 1 1 1
in vec2 uv;
in float shown;
void main() {
  vec4 light = texture(_MainTex, uv);
  color = vec4(light.rgb * _TintColor.rgb, light.a * _TintColor.a * _SolidColor.a * shown);
}
#endif
)";

// A lamp, a wall and five sheets of paper with holes, in one pass. Lengths are shares of the picture's shorter side.
static constexpr const char* kLightBox = R"(
#ifdef VERTEX
out vec2 place;
void main() {
  place = aUv0.xy;
  gl_Position = Seen(Placed(aPosition));
}
#else
uniform vec4 _BoxSize;     // = 1 1 0 0        the picture's, in shorter sides, and one pixel
uniform vec4 _BoxTones[7]; // the sheets from the front, the wall, the lamp
uniform vec4 _BoxLamp;     // = 0.5 0.4 0.14 1.45   x and y from the top left, radius of the smallest hole, growth
uniform vec4 _BoxRoof;     // = 1 0 0 0        kind, count, depth, phase
uniform float _BoxBeat;    // 0 to 1, falls after each beat: the sheets breathe
in vec2 place;

const float kTurn = 6.2831853;

float Roof(float t, float k) {
  float n = _BoxRoof.y, a = _BoxRoof.z, p = _BoxRoof.w;
  if (_BoxRoof.x < 0.5) return 1.0;
  if (_BoxRoof.x < 1.5) return 1.0 + a * cos(n * t + p + k * 0.5);
  if (_BoxRoof.x < 2.5) return 1.0 + a * (abs(sin(n * t / 2.0 + p + k * 0.25)) - 0.6);
  if (_BoxRoof.x < 3.5) return 1.12 * cos(kTurn / n / 2.0) / cos((fract(t * n / kTurn + k * a) - 0.5) * kTurn / n);
  if (_BoxRoof.x < 4.5) return 0.86 + a * abs(fract(t * n / kTurn + p + k * 0.5) * 2.0 - 1.0);
  return sin(t) <= 0.0 ? 1.0 : min(1.0 / abs(cos(t)), a / abs(sin(t)));
}
float Canyon(float y, float k, float side) {
  float f = _BoxRoof.y;
  return 0.95 + 0.16 * sin(y * f + _BoxRoof.w + k * 1.9 + side) + 0.06 * sin(y * f * 2.7 + k * 3.1 + side * 2.0);
}
void main() {
  vec2 at = vec2(place.x, 1.0 - place.y) * _BoxSize.xy, from = at - _BoxLamp.xy * _BoxSize.xy;
  float distance = length(from), angle = atan(from.y, from.x), radius = _BoxLamp.z, pixel = _BoxSize.z;
  vec3 seen = mix(_BoxTones[5].rgb, mix(_BoxTones[5].rgb, _BoxTones[4].rgb, 0.7), smoothstep(radius, radius * 2.2, distance));
  float lamp = max(1.0 - smoothstep(-pixel, pixel, distance - radius * 0.62), 1.0 - distance / (radius * 1.1));
  seen = mix(seen, _BoxTones[6].rgb, clamp(lamp, 0.0, 1.0));
  for (int i = 4; i >= 0; --i) {
    float k = float(i), hole = radius * 1.05 * pow(_BoxLamp.w, 4.0 - k) * (1.0 + _BoxBeat * 0.006 * (5.0 - k));
    float open = _BoxRoof.x > 5.5 ? hole * Canyon(from.y / hole, k, sign(from.x)) - abs(from.x) : hole * Roof(angle, k) - distance;
    float shade = 0.55 * (1.0 - smoothstep(-0.02, 0.02, open + 0.009 * from.y / max(distance, 0.001)));
    vec3 paper = mix(_BoxTones[i].rgb, _BoxTones[i + 1].rgb, 0.4 * (1.0 - smoothstep(hole * 0.8, hole * 2.2, distance)));
    paper = mix(paper, mix(_BoxTones[i].rgb, _BoxTones[i + 1].rgb, 0.85), 0.8 * (1.0 - smoothstep(0.0015, 0.0035, abs(open))));
    seen = mix(mix(seen, _BoxTones[0].rgb * 0.65, shade), paper, 1.0 - smoothstep(-pixel, pixel, open));
  }
  color = vec4(seen, 1.0);
}
#endif
)";

void ProvideTrackShaders() {
  const std::string sheet = std::string(kOnTrack) + kSheet;
  Shader::Provide({.name = "Lumaro/Track", .text = sheet, .queue = 3000});
  Shader::Provide({.name = "Lumaro/Track Sprite", .text = sheet});
  Shader::Provide({.name = "Lumaro/Track Additive", .text = sheet, .blend = BlendMode::Additive});
  Shader::Provide({.name = "Lumaro/Equaliser", .text = "#define LOCAL_FADE\n" + sheet, .queue = 3002});
  Shader::Provide({.name = "Lumaro/Note", .text = std::string(kOnTrack) + kNote, .queue = 3050, .bothSides = false});
  Shader::Provide({.name = "Lumaro/Haze", .text = std::string(kOnTrack) + kHaze, .blend = BlendMode::Additive, .queue = 3051});
  Shader::Provide({.name = "Lumaro/Light Box", .text = kLightBox, .blend = BlendMode::Opaque, .queue = 1000});
}

}  // namespace lumaro
