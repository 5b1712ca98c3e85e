#include "art/Shaders.h"

namespace lumaro {

// A ribbon's mesh consists of short sections, and this shader places them along the note's path. uv1.x is the number of
// a vertex's section. uv2 is its position in the section, from left to right and from start to end. For each section,
// _Vectors contains the path's directions at both ends, and then the left and right corner of its start and of its end.
// On slower devices the mesh follows the path already, and uv1.x is the path's time.
static constexpr const char* kAlongPath = R"(
#ifdef VERTEX
uniform float _FadeEndTime;  // = -100   seconds on the path; the ribbon before this time was played and is hidden
#ifndef LAID
uniform vec4 _Vectors[156];
uniform int _VectorsPerSegment;  // = 3
uniform float _PathSpeed;    // units per second; 0: the whole ribbon is shown
#endif
out float ahead;  // seconds until this point is played

void LayAlongPath(out vec3 place, out vec3 facing) {
  place = aPosition;
  facing = aNormal;
#ifdef LAID
  ahead = aUv1.x - _FadeEndTime;
#else
  int first = int(aUv1.x + 0.5) * _VectorsPerSegment;
  vec4 directions = _Vectors[first], start = _Vectors[first + 1], end = _Vectors[first + 2];
  vec2 within = clamp(aUv2.xy, 0.0, 1.0);
  place.xz = mix(mix(start.xy, start.zw, within.x), mix(end.xy, end.zw, within.x), within.y);
  float turn = mix(directions.x, directions.y, within.y);
  facing.xz = vec2(cos(turn) * aNormal.x - sin(turn) * aNormal.z, sin(turn) * aNormal.x + cos(turn) * aNormal.z);
  ahead = _PathSpeed > 0.0 ? place.z / _PathSpeed - _FadeEndTime : 1.0;
#ifdef FOLLOWS_FINGER
  if (aUv1.x < 0.5) ahead = 1.0;  // the head stays visible under the finger
#endif
#endif
}
#else
in float ahead;
float Unplayed() { return clamp(ahead * 60.0, 0.0, 1.0); }
#endif
)";

// Takes its colours from a texture, and is lit like other notes. With DEPTH, the ribbon of the earlier note is on top
// where two ribbons cross. These depths only define the order; they are no distances.
static constexpr const char* kRibbon = R"(
#ifdef VERTEX
#ifdef DEPTH
uniform float _DepthValueOffset;  // 0.4 for a song's first note, 0 for its last
#endif
out vec2 uv;
out vec3 facing;
out float shown;
void main() {
  vec3 place, direction;
  LayAlongPath(place, direction);
  vec3 world = Placed(place);
  uv = aUv0.xy;
  facing = Turned(direction);
  shown = Shown(world);
  gl_Position = Seen(Bent(world));
#ifdef DEPTH
  gl_Position.z = gl_Position.w * (1.0 - 2.0 * (_DepthValueOffset + 0.0002 * aTangent.x) / 0.41);
#endif
}
#else
uniform sampler2D _MainTex;
uniform sampler2D _MatCap;
uniform vec4 _SolidColor;           // = 1 1 1 1
uniform float _SolidColorOverride;  // 1: the ribbon gets pale first, so that _SolidColor dominates
uniform float _InteractionAlpha;    // = 1
in vec2 uv;
in vec3 facing;
in float shown;
void main() {
  vec4 paint = texture(_MainTex, uv);
  vec3 light = texture(_MatCap, normalize(facing).xy * 0.5 + 0.5).rgb;
  vec3 lit = mix(2.0 * light * paint.rgb, mix(paint.rgb, vec3(1.0), 2.0 * light - 1.0), step(0.5, light));
  vec3 body = mix(paint.rgb, lit, 0.2), tint = _SolidColor.rgb;
  float solid = _SolidColorOverride;
#ifdef KEEPS_LIGHT
  tint = mix(vec3(1.0), tint, solid * max(tint.r, max(tint.g, tint.b)));  // black is shown as white
#endif
#ifdef KEEPS_PAINT
  tint = mix(vec3(1.0), tint, solid);  // without the override, the rim keeps its own colour
#endif
  body = mix(body, mix(body, vec3(1.0), 0.7), solid) * tint;
  color = vec4(body, paint.a * _SolidColor.a * _InteractionAlpha * shown * Unplayed());
#ifdef DEPTH
  if (color.a < 0.4) discard;
#endif
}
#endif
)";

static constexpr const char* kRibbonHaze = R"(
#ifdef VERTEX
out vec2 uv;
out float shown;
void main() {
  vec3 place, direction;
  LayAlongPath(place, direction);
  vec3 world = Placed(place);
  uv = aUv0.xy;
  shown = Shown(world);
#ifndef LAID
  if (int(aUv1.x + 0.5) == 1) shown = 0.0;  // no haze under the head
#endif
  gl_Position = Seen(Bent(world));
}
#else
uniform sampler2D _MainTex;
uniform vec4 _TintColor;          // its alpha is the strength of the glow
uniform float _InteractionAlpha;  // = 1
in vec2 uv;
in float shown;
void main() {
  vec4 light = texture(_MainTex, uv);
  color = vec4(light.rgb * _TintColor.rgb, light.a * _TintColor.a * _InteractionAlpha * shown * Unplayed());
}
#endif
)";

std::vector<ShaderSource> RibbonShaders() {
  std::vector<ShaderSource> all;
  for (bool laid : {false, true}) {
    const std::string name = laid ? "Lumaro/Laid Ribbon" : "Lumaro/Ribbon";
    const std::string start = std::string(laid ? "#define LAID\n" : "") + kOnTrack;
    auto text = [&](const char* defines, const char* body) { return defines + start + kAlongPath + body; };
    all.push_back({.name = name, .text = text("", kRibbon), .queue = 3050, .bothSides = false});
    all.push_back(
        {.name = name + " Depth",
         .text = text("#define DEPTH\n", kRibbon),
         .queue = 3051,
         .testsDepth = true,
         .writesDepth = true,
         .bothSides = false});
    all.push_back(
        {.name = name + " Rim", .text = text("#define KEEPS_PAINT\n", kRibbon), .queue = 3050, .bothSides = false});
    all.push_back(
        {.name = name + " Rim Depth",
         .text = text("#define KEEPS_PAINT\n#define DEPTH\n", kRibbon),
         .queue = 3051,
         .testsDepth = true,
         .writesDepth = true,
         .bothSides = false});
    all.push_back(
        {.name = name + " Inner",
         .text = text("#define FOLLOWS_FINGER\n#define KEEPS_LIGHT\n", kRibbon),
         .queue = 3052,
         .bothSides = false});
    all.push_back(
        {.name = name + " Haze",
         .text = text("#define FOLLOWS_FINGER\n", kRibbonHaze),
         .blend = BlendMode::Additive,
         .queue = 3054});
  }
  return all;
}

}  // namespace lumaro
