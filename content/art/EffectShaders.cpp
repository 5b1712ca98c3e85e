#include "art/Shaders.h"

namespace lumaro {

static constexpr const char* kChance = R"(
float Hash(vec2 at) { return fract(sin(dot(at, vec2(127.1, 311.7))) * 43758.5453); }
float Noise(vec2 at) {
  vec2 cell = floor(at), into = fract(at);
  into = into * into * (3.0 - 2.0 * into);
  return mix(mix(Hash(cell), Hash(cell + vec2(1.0, 0.0)), into.x), mix(Hash(cell + vec2(0.0, 1.0)), Hash(cell + vec2(1.0, 1.0)), into.x), into.y);
}
)";

// Flames along the track: four sheets of paper with waves at their edge. The front sheet has the hottest colour. u runs
// away from the track, v along it.
static constexpr const char* kFlames = R"(
#ifdef VERTEX
out vec2 uv;
out float shown;
void main() {
  vec3 world = Placed(aPosition);
  uv = aUv0.xy;
  shown = Shown(world);
  gl_Position = Seen(Bent(world));
}
#else
uniform sampler2D _ColorRamp;  // from the tips to the embers
in vec2 uv;
in float shown;
void main() {
  float soft = max(fwidth(uv.x), 0.004), height = smoothstep(0.0, 0.12, 1.0 - uv.y);  // lower towards the far end
  color = vec4(0.0);
  for (int i = 0; i < 4; ++i) {
    float sheet = float(i), along = uv.y * (26.0 + 7.0 * sheet) - uTime * (0.35 + 0.12 * sheet), tongue = floor(along);
    float random = Hash(vec2(tongue, sheet)), flicker = Noise(vec2(uTime * (2.2 + random), tongue * 7.3 + sheet));
    float side = fract(along) + 0.16 * sin(uv.x * 9.0 - uTime * 5.0 + random * 6.0);
    float tip = pow(clamp(1.0 - abs(side * 2.0 - 1.0), 0.0, 1.0), 0.7);
    float reach = (0.62 - 0.14 * sheet) * height * (0.22 + (0.35 + 0.65 * random) * (0.4 + 0.6 * flicker) * tip);
    float covers = 1.0 - smoothstep(reach - soft, reach + soft, uv.x);
    color = mix(color, vec4(texture(_ColorRamp, vec2((sheet + 0.5) / 4.0, 0.5)).rgb, 1.0), covers);
  }
  color.a *= shown;
}
#endif
)";

// One burning flake of paper. Its colour becomes cooler as the alpha of its tint decreases.
static constexpr const char* kEmbers = R"(
#ifdef VERTEX
out vec2 uv;
out float heat;
out float shown;
void main() {
  vec3 world = Placed(aPosition);
  uv = aUv0.xy * 2.0 - 1.0;
  heat = aColor.a;
  shown = Shown(world);
  gl_Position = Seen(Bent(world));
}
#else
uniform sampler2D _ColorRamp;
in vec2 uv;
in float heat;
in float shown;
void main() {
  float flake = 1.0 - smoothstep(0.42, 0.5, abs(uv.x) + abs(uv.y) * 0.7), glow = 0.35 * clamp(1.0 - length(uv), 0.0, 1.0);
  color = vec4(texture(_ColorRamp, vec2(heat, 0.5)).rgb, max(flake, glow) * min(heat * 2.0, 1.0) * shown);
}
#endif
)";

static constexpr const char* kPlain = R"(
#ifdef VERTEX
out vec2 uv;
out vec4 tint;
void main() {
  uv = aUv0.xy;
  tint = aColor;
  gl_Position = Seen(Placed(aPosition));
}
#else
in vec2 uv;
in vec4 tint;
)";

static constexpr const char* kGradient = R"(
uniform float _Alpha;  // = 1
void main() { color = vec4(tint.rgb, tint.a * _Alpha); }
#endif
)";

// Colours that flow into each other like ink, in five layers with light edges. The mesh only defines the area.
static constexpr const char* kLiquid = R"(
uniform sampler2D _MainTex;  // the colours, side by side
uniform float _Alpha;        // = 1
void main() {
  vec2 at = uv * vec2(2.2, 3.4);
  vec2 drift = vec2(Noise(at + uTime * 0.11), Noise(at.yx + 5.2 - uTime * 0.09));
  float height = (Noise(at * 0.8 + drift * 2.2 + uTime * 0.04) * 0.75 + drift.x * 0.25) * 5.0;
  float into = fract(height), soft = max(fwidth(height), 0.01);
  float sheet = (floor(height) + smoothstep(1.0 - soft, 1.0, into)) / 4.0;
  vec3 paper = texture(_MainTex, vec2(clamp(sheet, 0.02, 0.98), 0.5)).rgb;
  color = vec4(paper * (0.86 + 0.14 * smoothstep(0.0, 0.35, into)), _Alpha);
}
#endif
)";

// A landscape of triangles. Each one has its own grey, which selects a mixture of two colours.
static constexpr const char* kWaves = R"(
uniform float _RGBScale;      // = 1
uniform vec4 _Albedo;         // = 0 0 0 1
uniform vec4 _FresnelColor;   // = 1 1 1 1
void main() { color = vec4(mix(_Albedo.rgb, _FresnelColor.rgb, clamp(tint.rgb * _RGBScale, 0.0, 1.0)), tint.a); }
#endif
)";

static constexpr const char* kTwoColours = R"(
uniform sampler2D _MainTex;
uniform vec4 _TopColor;     // = 1 1 1 1
uniform vec4 _BottomColor;  // = 1 1 1 1
void main() { color = texture(_MainTex, uv) * tint * mix(_BottomColor, _TopColor, uv.y); }
#endif
)";

// Arms of paper that rotate around the middle, each behind the next one.
static constexpr const char* kVortex = R"(
uniform vec4 _Tint;  // = 1 1 1 1
void main() {
  vec2 from = uv * 2.0 - 1.0;
  float distance = length(from), angle = atan(from.y, from.x) / 6.2831853;
  float arms = 0.0;
  for (int i = 0; i < 3; ++i) {
    float sheet = float(i), turned = fract(angle * 1.0 + log(max(distance, 0.02)) * (0.32 + 0.05 * sheet) - uTime * (0.05 + 0.03 * sheet) + sheet * 0.37);
    float arm = fract(turned * 5.0), edge = 0.45 + 0.2 * Noise(vec2(distance * 5.0 + sheet * 9.0, uTime * 0.4));
    arms += (1.0 - smoothstep(edge - 0.03, edge, arm)) * (0.35 + 0.65 * arm) * (0.5 - 0.12 * sheet);
  }
  float fade = smoothstep(0.08, 0.3, distance) * (1.0 - smoothstep(0.55, 1.0, distance));
  color = vec4(_Tint.rgb, _Tint.a * arms * fade);
}
#endif
)";

std::vector<ShaderSource> EffectShaders() {
  const std::string onTrack = std::string(kOnTrack) + kChance, plain = std::string(kChance) + kPlain;
  return {
      {.name = "Lumaro/Flames", .text = onTrack + kFlames, .queue = 3060},
      {.name = "Lumaro/Embers", .text = onTrack + kEmbers, .blend = BlendMode::Additive, .queue = 3060},
      {.name = "Lumaro/Radial Gradient", .text = plain + kGradient, .queue = 1000},
      {.name = "Lumaro/Liquid Gradient", .text = plain + kLiquid, .queue = 1000},
      {.name = "Lumaro/Waves", .text = plain + kWaves, .queue = 1001},
      {.name = "Lumaro/Two Colours", .text = plain + kTwoColours},
      {.name = "Lumaro/Vortex", .text = plain + kVortex, .blend = BlendMode::Additive, .queue = 1002}};
}

}  // namespace lumaro
