#include "art/Shaders.h"

namespace lumaro {

// The track itself is straight. Shaders draw everything on it as if it bent down and faded out towards the far end.
// Notes that have passed the slots fade, too, because the judgement is written there. The track's view sets the values
// for this: ranges of world y and z, with their start and length.
const char* const kOnTrack = R"(
#ifdef VERTEX
uniform vec4 _TrackBendDirection;  // the direction in y and z, and the strength
uniform vec4 _TrackBendData;
uniform vec4 _TrackFadeData;
uniform vec4 _TrackPassedData;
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
float ShownNote(vec3 world) { return Shown(world) * (1.0 - 0.8 * Band(_TrackPassedData, world)); }
#endif
)";

// The lanes of the track. Their colours are computed only for the vertices, because textures are the slowest part of
// drawing without a graphics chip, and the track covers half of the screen. PICTURE: a track skin's picture covers
// them.
static constexpr const char* kLanes = R"(
#ifdef VERTEX
uniform vec4 _MainTex_ST;  // = 1 1 0 0
uniform vec4 _Color;       // = 1 1 1 1
uniform vec4 _LanePaper, _MiddleLanePaper;
uniform vec4 _Rail;        // = 1 0.953 0.871 0.55
out vec2 uv;
out vec4 tint;
void main() {
  vec3 world = Placed(aPosition);
  uv = aUv0.xy * _MainTex_ST.xy + _MainTex_ST.zw;
  tint = aColor * _Color;
#ifndef PICTURE
  tint *= mix(mix(_LanePaper, _MiddleLanePaper, aUv0.w), vec4(_Rail.rgb, 1.0), _Rail.a * aUv0.z);
#endif
  tint.a *= Shown(world);
  gl_Position = Seen(Bent(world));
}
#else
in vec2 uv;
in vec4 tint;
#ifdef PICTURE
uniform sampler2D _MainTex;
void main() { color = texture(_MainTex, uv) * tint; }
#else
void main() { color = tint; }
#endif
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

// Notes have the colours of their vertices. A lookup texture gives the light for each direction of the surface; grey
// 0.5 does not change the colour. uv0.x reduces the effect of the light in some places; uv0.y is 1 on the rim.
static constexpr const char* kNote = R"(
#ifdef VERTEX
out vec4 paint;
out vec3 facing;
out float plain;
out float rim;
void main() {
  vec3 world = Placed(aPosition);
  paint = aColor;
  paint.a *= ShownNote(world);
  facing = Turned(aNormal);
  plain = aUv0.x;
  rim = aUv0.y;
  gl_Position = Seen(Bent(world));
}
#else
uniform sampler2D _MatCap;
uniform vec4 _SolidColor;           // = 1 1 1 1
uniform float _SolidColorOverride;  // 1: the note gets pale first, so that _SolidColor dominates
uniform vec4 _RimColor;             // = 0 0 0 0   laid over the rim
in vec4 paint;
in vec3 facing;
in float plain;
in float rim;
void main() {
  vec3 light = texture(_MatCap, normalize(facing).xy * 0.5 + 0.5).rgb;
  vec3 lit = mix(2.0 * light * paint.rgb, mix(paint.rgb, vec3(1.0), 2.0 * light - 1.0), step(0.5, light));
  vec3 body = mix(mix(lit, paint.rgb, plain), _RimColor.rgb, _RimColor.a * rim);
  vec3 solid = mix(body, vec3(1.0), 0.7);  // some of the shading remains, so that the shape stays visible
  color = vec4(mix(body, solid, _SolidColorOverride) * _SolidColor.rgb, paint.a * _SolidColor.a);
}
#endif
)";

// The alpha of the tint is the strength of the glow.
static constexpr const char* kHaze = R"(
#ifdef VERTEX
out vec2 uv;
out float shown;
void main() {
  vec3 world = Placed(aPosition);
  uv = aUv0.xy;
  shown = ShownNote(world) * aColor.a;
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

std::vector<ShaderSource> TrackShaders() {
  const std::string sheet = std::string(kOnTrack) + kSheet;
  return {{.name = "Lumaro/Track", .text = std::string(kOnTrack) + kLanes, .queue = 3000, .keywords = {"PICTURE"}},
          {.name = "Lumaro/Track Sprite", .text = sheet},
          {.name = "Lumaro/Track Additive", .text = sheet, .blend = BlendMode::Additive},
          {.name = "Lumaro/Equaliser", .text = "#define LOCAL_FADE\n" + sheet, .queue = 3002},
          {.name = "Lumaro/Note", .text = std::string(kOnTrack) + kNote, .queue = 3050, .bothSides = false},
          {.name = "Lumaro/Haze", .text = std::string(kOnTrack) + kHaze, .blend = BlendMode::Additive, .queue = 3051}};
}

}  // namespace lumaro
