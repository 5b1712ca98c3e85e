#include "art/Shaders.h"
#include "engine/render/BuiltInShaders.h"
#include "engine/render/Shader.h"

namespace lumaro {

// Surfaces of a scene: lit by ambient light and by lamps, with shadows and fog. With the keyword UBER, the shader reads
// the values of the "uber" components, and otherwise those of the plain ones.
static constexpr const char* kLit = R"(
#ifdef VERTEX
uniform vec4 _MainTex_ST;  // = 1 1 0 0
uniform mat4 _LightViewProj;
out vec3 place;
out vec3 normal;
out vec2 uv;
out vec4 tint;
out vec4 fromLight;
void main() {
  place = Placed(aPosition);
  normal = Turned(aNormal);
  uv = aUv0.xy * _MainTex_ST.xy + _MainTex_ST.zw;
  tint = aColor;
  fromLight = _LightViewProj * vec4(place, 1.0);
  gl_Position = Seen(place);
}
#else
uniform sampler2D _MainTex;
uniform vec4 _Color;  // = 1 1 1 1
uniform float _Smoothness;  // = 0.4
uniform float _Reflectivity;  // = 0.15
uniform float _Baked;  // 1: the colours of the vertices replace the light of the lamps, except its reflections
uniform float _ShadowsProjected;
uniform sampler2D _ShadowMap;
uniform float _ShadowIntensity;
uniform vec4 _FogColor1;
uniform vec4 _FogColor2;
uniform float _FogDensity;
uniform float _ScatterDist;
uniform float _FogHeight;
uniform float _HeightDensity;
uniform float _FogStart;
uniform float _FogEnd;
uniform int DEBUG_MODE;
in vec3 place;
in vec3 normal;
in vec2 uv;
in vec4 tint;
in vec4 fromLight;

vec3 Shadowed() {
#ifndef SHADOWS_PROJECTED
  if (_ShadowsProjected <= 0.0) return vec3(1.0);
#endif
  if (fromLight.w <= 0.0) return vec3(1.0);
  vec3 at = fromLight.xyz / fromLight.w * 0.5 + 0.5;
  if (any(lessThan(at, vec3(0.0))) || any(greaterThan(at, vec3(1.0)))) return vec3(1.0);
  vec3 shadow = texture(_ShadowMap, at.xy).rgb;
#ifdef UBER
  return shadow;
#else
  float covers = shadow.r * _ShadowIntensity;
#ifdef _DISTANCE_FADE
  covers *= 1.0 - at.z * at.z;
#endif
  return vec3(1.0 - covers);
#endif
}

vec3 Ambient(vec3 up) { return mix(uAmbient[1].rgb, up.y > 0.0 ? uAmbient[0].rgb : uAmbient[2].rgb, abs(up.y)); }

vec3 ToLamp(int lamp) {
  vec4 where = uLamps[2 * lamp];
  return where.w > 0.0 ? normalize(where.xyz - place) : -normalize(where.xyz);
}

// How much of the surface the fog hides.
float Fog(float far) {
  if (uFog.x < 0.5) return 0.0;
  if (uFog.x < 1.5) return clamp((far - _FogStart) / max(_FogEnd - _FogStart, 0.001), 0.0, 1.0);
  float thick = _FogDensity * far;
  if (uFog.x < 2.5) return 1.0 - exp(-thick);
  float above = max(place.y - _FogHeight, 0.0) / max(_HeightDensity, 0.001);
  return 1.0 - exp(-(thick * thick + thick * exp(-above)));
}

vec3 FogColor(vec3 look) {
#ifdef _FCOL_FLAT
  return _FogColor1.rgb;
#else
  float towardsSun = uBudget.x > 0 ? max(dot(look, ToLamp(0)), 0.0) : 0.0;
  return mix(_FogColor1.rgb, _FogColor2.rgb, pow(towardsSun, max(_ScatterDist, 0.001)));
#endif
}

#ifdef POST_PROCESSING
#ifdef UBER
uniform sampler2D _CCRampTex;
vec3 Graded(vec3 before) {
  float side = float(textureSize(_CCRampTex, 0).y), blue = before.b * (side - 1.0), sheet = min(floor(blue), side - 2.0);
  vec2 at = (vec2(before.r, before.g) * (side - 1.0) + 0.5) / vec2(side * side, side);
  vec3 low = texture(_CCRampTex, at + vec2(sheet / side, 0.0)).rgb;
  return mix(low, texture(_CCRampTex, at + vec2((sheet + 1.0) / side, 0.0)).rgb, blue - sheet);
}
#else
precision highp sampler3D;
uniform sampler3D _CCRampTex;
uniform float _CCScale;
uniform float _CCOffset;
vec3 Graded(vec3 before) { return texture(_CCRampTex, before * _CCScale + _CCOffset).rgb; }
#endif
#endif

void main() {
  vec3 up = normalize(normal), away = place - uEye, look = normalize(away);
  vec4 albedo = texture(_MainTex, uv) * _Color;
  if (_Baked < 0.5) albedo *= tint;
#ifdef SPACE_LINEAR
  albedo.rgb = pow(albedo.rgb, vec3(2.2));
#endif
  vec3 shadow = Shadowed(), light = Ambient(up) * mix(shadow, vec3(1.0), 0.5), shine = vec3(0.0);
  for (int i = 0; i < uBudget.x; ++i) {
    vec3 lamp = ToLamp(i), lampColor = uLamps[2 * i + 1].rgb;
    vec3 way = uLamps[2 * i].xyz - place;
    if (uLamps[2 * i].w > 0.0) lampColor /= 1.0 + 0.3 * dot(way, way);  // a lamp with a position is weaker at a distance
    light += lampColor * max(dot(up, lamp), 0.0) * shadow;
    if (uBudget.y >= 200)
      shine += lampColor * pow(max(dot(reflect(look, up), lamp), 0.0), 1.0 + 60.0 * _Smoothness) * _Reflectivity * shadow;
  }
  if (_Baked > 0.5) light = tint.rgb;
  float hidden = Fog(length(away));
  color = vec4(mix(albedo.rgb * light + shine, FogColor(look), hidden), 1.0);
#ifdef SPACE_LINEAR
  color.rgb = pow(max(color.rgb, 0.0), vec3(1.0 / 2.2));
#endif
#ifdef POST_PROCESSING
  color.rgb = Graded(clamp(color.rgb, 0.0, 1.0));
#endif
#ifdef _DEBUG
  if (DEBUG_MODE == 1) color.rgb = albedo.rgb;
  else if (DEBUG_MODE == 3) color.rgb = light;
  else if (DEBUG_MODE == 4) color.rgb = shine;
  else if (DEBUG_MODE == 5) color.rgb = vec3(_Reflectivity);
  else if (DEBUG_MODE == 6) color.rgb = vec3(_Smoothness);
  else if (DEBUG_MODE == 7) color.rgb = vec3(hidden);
  else color.rgb = up * 0.5 + 0.5;
#endif
}
#endif
)";

// Draws the sky on the inside of a dome around the camera.
static constexpr const char* kSky = R"(
#ifdef VERTEX
out vec3 look;
void main() {
  vec3 place = Placed(aPosition);
  look = place - uEye;
  gl_Position = Seen(place);
}
#else
uniform vec4 _SkyColor;
uniform vec4 _HorizonColor;
uniform vec4 _GroundColor;
uniform float _HorizonPow;  // = 1
uniform vec4 _FogCol2;
uniform float _Scatter;  // = 8
in vec3 look;
void main() {
  vec3 ahead = normalize(look);
  float high = pow(abs(ahead.y), 1.0 / max(_HorizonPow, 0.01));
  color = vec4(mix(_HorizonColor.rgb, ahead.y > 0.0 ? _SkyColor.rgb : _GroundColor.rgb, high), 1.0);
#ifdef USE_SUNPREDICT
  if (uBudget.x > 0) color.rgb += _FogCol2.rgb * pow(max(dot(ahead, -normalize(uLamps[0].xyz)), 0.0), 4.0 * _Scatter);
#endif
}
#endif
)";

// Draws the objects that cast shadows in red. One family of components starts with a black picture and looks for red.
// The other one starts with a white picture and looks for pixels without green.
static constexpr const char* kCaster = R"(
#ifdef VERTEX
void main() { gl_Position = Seen(Placed(aPosition)); }
#else
void main() { color = vec4(1.0, 0.0, 0.0, 1.0); }
#endif
)";

static constexpr const char* kShadowBlur = R"(
uniform vec4 _InvTexSize;  // the size of a pixel, as a share of the picture; 0: _Radius is such a share itself
uniform float _Radius;
uniform vec4 _ShadowColor;
vec4 At(vec2 where) {
  vec4 here = texture(_MainTex, where);
#ifdef _BORDER_FILTER
  vec2 inside = step(_InvTexSize.xy, where) * step(where, 1.0 - _InvTexSize.xy);
  here *= inside.x * inside.y;  // clears the border, because the texture repeats it outside of the picture
#endif
  return here;
}
void main() {
#ifdef _BLUR_HIGH
  const int reach = 2;
#elif defined(_BLUR) || defined(_BLUR_LOW)
  const int reach = 1;
#else
  const int reach = 0;
#endif
  vec2 apart = _Radius * (_InvTexSize.x > 0.0 ? _InvTexSize.xy : vec2(1.0));
  vec4 sum = vec4(0.0);
  for (int x = -reach; x <= reach; ++x)
    for (int y = -reach; y <= reach; ++y) sum += At(uv + vec2(x, y) * apart);
  sum /= float((2 * reach + 1) * (2 * reach + 1));
#if defined(_BLUR_OFF) || defined(_BLUR_LOW)
  color = vec4(mix(_ShadowColor.rgb, vec3(1.0), sum.g), 1.0);
#else
  color = sum;
#endif
}
#endif
)";

// Stretches bright areas away from one point of the picture. `reach` is the length, as a share of the way to that
// point. Neighbouring pixels begin at slightly different distances, because the eye would see the steps between few
// samples.
static constexpr const char* kSmear = R"(
uniform vec4 _Center;  // = 0.5 0.7
vec3 Smeared(float reach) {
  const int count = 12;
  float start = fract(52.98 * fract(dot(gl_FragCoord.xy, vec2(0.0671, 0.0058))));
  vec3 sum = vec3(0.0);
  for (int i = 0; i < count; ++i)
    sum += texture(_MainTex, mix(uv, _Center.xy, reach * (float(i) + start) / float(count))).rgb;
  return sum / float(count);
}
)";

// The first pass draws the picture, and the second one adds the light shafts.
static constexpr const char* kExtrusion = R"(
uniform sampler2D _Dest;
void main() {
#if PASS == 0
  color = vec4(texture(_Dest, uv).rgb, 1.0);
#else
  color = vec4(texture(_MainTex, uv).rgb + Smeared(0.84), 1.0);
#endif
}
#endif
)";

// Finds the bright areas, stretches them four times, and adds them to the picture.
static constexpr const char* kRays = R"(
uniform float _Threshold;
uniform float _Intensity;
uniform vec4 _Color;
void main() {
#if PASS == 0
  color = vec4(max(texture(_MainTex, uv).rgb - _Threshold, 0.0) * _Color.rgb, 1.0);
#elif PASS < 5
  color = vec4(Smeared(12.0 * _Intensity), 1.0);
#else
  color = vec4(texture(_MainTex, uv).rgb, 1.0);
#endif
}
#endif
)";

void ProvideSceneShaders() {
  const std::vector<std::string> litKeywords{
      "SHADOWS_PROJECTED", "_DISTANCE_FADE", "_FCOL_FLAT", "_FCOL_SUN", "POST_PROCESSING", "SPACE_LINEAR", "_DEBUG"};
  const std::string whole = engine::kOverPicture;
  auto provideLit = [&](const char* name, const std::string& family) {
    Shader::Provide(
        {.name = name,
         .text = family + kLit,
         .blend = BlendMode::Opaque,
         .queue = 2000,
         .testsDepth = true,
         .writesDepth = true,
         .bothSides = false,
         .keywords = litKeywords,
         .tags = {"ShadowProjector"}});
  };
  provideLit("Kestrun/Uber Shader", "#define UBER\n");
  provideLit("Kestrun/Plain Shader", "");
  Shader::Provide(
      {.name = "Kestrun/Sky", .text = kSky, .blend = BlendMode::Opaque, .queue = 1000, .keywords = {"USE_SUNPREDICT"}});
  Shader::Provide({.name = "Hidden/ShadowProjector/ShadowReplacement", .text = kCaster, .blend = BlendMode::Opaque});
  Shader::Provide(
      {.name = "Hidden/ShadowProjector/ShadowBlur",
       .text = whole + kShadowBlur,
       .blend = BlendMode::Opaque,
       .keywords = {"_BLUR", "_BLUR_HIGH", "_BORDER_FILTER", "_BLUR_OFF", "_BLUR_LOW"}});
  using enum BlendMode;
  Shader::Provide(
      {.name = "Kestrun/God Extrusion",
       .text = whole + kSmear + kExtrusion,
       .blend = Opaque,
       .passes = {Opaque, Additive}});
  Shader::Provide(
      {.name = "Kestrun/God Rays",
       .text = whole + kSmear + kRays,
       .blend = Opaque,
       .passes = {Opaque, Opaque, Opaque, Opaque, Opaque, Additive}});
}

}  // namespace lumaro
