#include "art/Shaders.h"
#include "engine/render/BuiltInShaders.h"

namespace lumaro {

// The shapes of a light box: a lamp, a wall and five sheets of paper with holes. Lengths are shares of the picture's
// shorter side.
static constexpr const char* kBoxShapes = R"(
#ifdef VERTEX
uniform vec4 _BoxPart;  // = 0 0 1 1   the part that is drawn: left, bottom, width and height, as shares of the picture
out vec2 place;
void main() {
  place = _BoxPart.xy + aUv0.xy * _BoxPart.zw;
  gl_Position = Seen(Placed(aPosition));
}
#else
uniform vec4 _BoxSize;     // = 1 1 0 0   the width and height of the picture, and the size of a pixel
uniform vec4 _BoxLamp;     // = 0.5 0.4 0.14 1.45   x and y as shares of the picture, from the top left; the radius of the smallest hole; the growth from each hole to the next
uniform vec4 _BoxRoof;     // = 1 0 0 0   the shape of the holes: its kind, and the number, depth and phase of its waves
uniform float _BoxGround;  // = 0   above 0.5, _GroundTex contains the top of the ground for each column and sheet
uniform sampler2D _GroundTex;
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
float Land(int sheet) {
  if (_BoxGround < 0.5) return 9.0;
  vec4 height = texelFetch(_GroundTex, ivec2(int(place.x * float(textureSize(_GroundTex, 0).x)), sheet), 0);
  return (height.r * 255.0 + height.g) / 256.0 * 4.0 - 1.0;
}
// Where the paper of a sheet ends: positive inside its hole. x: with its ground; y: the same for its shadow.
vec2 Opening(int sheet, float hole, vec2 at, vec2 from, float distance, float angle) {
  float k = float(sheet);
  float open = _BoxRoof.x > 5.5 ? hole * Canyon(from.y / hole, k, sign(from.x)) - abs(from.x) : hole * Roof(angle, k) - distance;
  float land = Land(sheet) - at.y;
  return vec2(min(open, land), min(open + 0.009 * from.y / max(distance, 0.001), land + 0.009));
}
#endif
)";

// Draws a light box in its colours.
static constexpr const char* kLightBox = R"(
#ifndef VERTEX
uniform vec4 _BoxTones[7]; // the colours of the five sheets from the front, of the wall, and of the lamp
uniform vec4 _BoxFigure;   // = 0 0 0 0   the figure in front of the lamp: left, top, width and height
uniform vec4 _BoxDark;     // = 0 0 0 1   the colour of the figure
uniform sampler2D _FigureTex;

void main() {
  vec2 at = vec2(place.x, 1.0 - place.y) * _BoxSize.xy, from = at - _BoxLamp.xy * _BoxSize.xy;
  float distance = length(from), angle = atan(from.y, from.x), radius = _BoxLamp.z, pixel = _BoxSize.z;
  vec3 seen = mix(_BoxTones[5].rgb, mix(_BoxTones[5].rgb, _BoxTones[4].rgb, 0.7), smoothstep(radius, radius * 2.2, distance));
  float lamp = max(1.0 - smoothstep(-pixel, pixel, distance - radius * 0.62), 1.0 - distance / (radius * 1.1));
  seen = mix(seen, _BoxTones[6].rgb, clamp(lamp, 0.0, 1.0));
  for (int i = 4; i >= 0; --i) {
    float hole = radius * 1.05 * pow(_BoxLamp.w, 4.0 - float(i));
    vec2 open = Opening(i, hole, at, from, distance, angle);
    float shade = 0.55 * (1.0 - smoothstep(-0.02, 0.02, open.y));
    vec3 paper = mix(_BoxTones[i].rgb, _BoxTones[i + 1].rgb, 0.4 * (1.0 - smoothstep(hole * 0.8, hole * 2.2, distance)));
    paper = mix(paper, mix(_BoxTones[i].rgb, _BoxTones[i + 1].rgb, 0.85), 0.8 * (1.0 - smoothstep(0.0015, 0.0035, abs(open.x))));
    seen = mix(mix(seen, _BoxTones[0].rgb * 0.65, shade), paper, 1.0 - smoothstep(-pixel, pixel, open.x));
    vec2 onFigure = (at - _BoxFigure.xy) / max(_BoxFigure.zw, vec2(0.0001));
    if (i == 4 && onFigure == clamp(onFigure, 0.0, 1.0)) seen = mix(seen, _BoxDark.rgb, texture(_FigureTex, vec2(onFigure.x, 1.0 - onFigure.y)).a);
  }
  color = vec4(seen, 1.0);
}
#endif
)";

// Draws a light box without colours, so that each sheet can be lit while the song plays (kLitSheets). Red: the sheet
// from the front, as sixths; the lamp is 6. Green: the shadow on it. Blue and alpha: two sets of rays from the lamp.
static constexpr const char* kSheets = R"(
#ifndef VERTEX
void main() {
  vec2 at = vec2(place.x, 1.0 - place.y) * _BoxSize.xy, from = at - _BoxLamp.xy * _BoxSize.xy;
  float distance = length(from), angle = atan(from.y, from.x), radius = _BoxLamp.z, pixel = _BoxSize.z;
  float lamp = max(1.0 - smoothstep(-pixel, pixel, distance - radius * 0.62), 1.0 - distance / (radius * 1.1));
  vec2 seen = vec2(mix(5.0 - 0.7 * smoothstep(radius, radius * 2.2, distance), 6.0, clamp(lamp, 0.0, 1.0)), 0.0);
  for (int i = 4; i >= 0; --i) {
    float hole = radius * 1.05 * pow(_BoxLamp.w, 4.0 - float(i));
    vec2 open = Opening(i, hole, at, from, distance, angle);
    seen.y = mix(seen.y, 1.0, 0.55 * (1.0 - smoothstep(-0.02, 0.02, open.y)));
    float paper = 0.4 * (1.0 - smoothstep(hole * 0.8, hole * 2.2, distance));
    paper = mix(paper, 0.85, 0.8 * (1.0 - smoothstep(0.0015, 0.0035, abs(open.x))));
    seen = mix(seen, vec2(float(i) + paper, 0.0), 1.0 - smoothstep(-pixel, pixel, open.x));
  }
  float grain = fract(sin(dot(at, vec2(127.1, 311.7))) * 43758.5) - 0.5;  // hides the steps of the 8 bits
  vec2 rays = smoothstep(0.35, 1.0, cos(angle * 9.0 + vec2(0.0, 3.1415927)));
  rays *= smoothstep(radius * 0.7, radius * 1.2, distance) * exp(-1.3 * distance);
  color = vec4(seen.x / 6.0 + grain / 255.0, seen.y, rays);
}
#endif
)";

// Gives the picture of kSheets its colours.
static constexpr const char* kLitSheets = R"(
uniform vec4 _Tones[8];  // the colours of the sheets from the front, of the wall, and twice of the lamp
uniform vec4 _Shadow;
uniform vec4 _Rays[2];
void main() {
  vec4 at = texture(_MainTex, uv);
  float place = at.r * 6.0;
  int sheet = int(place);
  vec3 seen = mix(_Tones[sheet].rgb, _Tones[sheet + 1].rgb, place - float(sheet));
  seen = mix(seen, _Shadow.rgb, at.g);
  color = vec4(seen + at.b * _Rays[0].rgb + at.a * _Rays[1].rgb, 1.0);
}
#endif
)";

// Fills the whole background with a box, whatever the camera looks at. Sheets near the player move more than those at
// the lamp.
static constexpr const char* kBackdrop = R"(
#ifdef VERTEX
uniform vec4 _Lamp;   // = 0.5 0.5 1 0   its place, and the view's width as a share of its height
uniform vec4 _Shift;  // how far the nearest sheet moves: towards the player, to the right, up
out vec2 uv;
void main() {
  vec2 from = aUv0.xy - _Lamp.xy;
  float nearness = min(length(from * vec2(_Lamp.z, 1.0)) * 1.8, 1.0);
  uv = _Lamp.xy + from * (1.0 - _Shift.x * nearness) - _Shift.yz * nearness;
  gl_Position = vec4(aPosition.xy, 0.9999, 1.0);
}
#else
uniform sampler2D _MainTex;
in vec2 uv;
void main() { color = texture(_MainTex, uv); }
#endif
)";

// The song's figures beside the track. They stand on their feet like the figures of a pop-up book.
static constexpr const char* kPopUp = R"(
#ifdef VERTEX
uniform vec4 _Feet[2];  // of each figure: its place in the view, from -1 to 1, and its size
uniform vec4 _Pose[2];  // of each figure: its lean, height, width, and place to the side
out vec2 uv;
void main() {
  int figure = int(aUv0.z);
  vec4 feet = _Feet[figure], pose = _Pose[figure];
  vec2 corner = aPosition.xy * pose.zy;
  corner.x += corner.y * pose.x + pose.w;
  uv = aUv0.xy;
  gl_Position = vec4(feet.xy + corner * feet.zw, 0.9998, 1.0);
}
#else
uniform sampler2D _MainTex;
uniform vec4 _Color;
uniform float _Mist;  // = 0.3   the share of a figure that fades out towards its feet
in vec2 uv;
void main() {  // Without the mist, a figure would end at a straight line, because the paper below it has no edge there.
  float mist = smoothstep(-0.001, _Mist, uv.y);
  color = vec4(_Color.rgb, texture(_MainTex, uv).a * _Color.a * mist);
}
#endif
)";

// The figure of a box whose picture has none. Where the figure is, it shows the box as the figure lets it be seen:
// ShadeBehind (SongArt.h).
static constexpr const char* kMovingFigure = R"(
#ifdef VERTEX
out vec4 uv;  // in the figure's picture, then in the other one
out float opacity;
void main() {
  uv = vec4(aUv0.xy, aUv1.xy);
  opacity = aColor.a;
  gl_Position = Seen(Placed(aPosition));
}
#else
uniform sampler2D _MainTex;
uniform sampler2D _ShadeTex;
in vec4 uv;
in float opacity;
void main() { color = vec4(texture(_ShadeTex, uv.zw).rgb, texture(_MainTex, uv.xy).a * opacity); }
#endif
)";

// Changes the colours with two lookup textures: one for red and green together, one for blue. Then it darkens the
// corners.
static constexpr const char* kCorrection = R"(
uniform sampler2D _VignetteTex;
uniform sampler2D _CurveTex;
void main() {
  color = texture(_MainTex, uv);
  color.rgb = vec3(texture(_CurveTex, color.rg).rg, texture(_CurveTex, vec2(color.b, 0.5)).b);
  color.rgb *= texture(_VignetteTex, uv).rgb;
}
#endif
)";

// Darkens the corners of the picture, without a texture.
static constexpr const char* kOverlay = R"(
void main() {
  color = texture(_MainTex, uv);
  color.rgb *= 1.0 - smoothstep(0.3, 0.8, length(uv - 0.5));
}
#endif
)";

// Shows a picture faintly, as if through dark paper. It fades out before the edge of its circle.
static constexpr const char* kGlimmer = R"(
void main() { color = vec4(texture(_MainTex, uv).rgb, 0.55 * (1.0 - smoothstep(0.3, 0.5, length(uv - 0.5)))); }
#endif
)";

// Reward boxes: painted card, lit by one lamp from the upper left.
static constexpr const char* kBox = R"(
#ifdef VERTEX
uniform vec4 _MainTex_ST;  // = 1 1 0 0
out vec2 uv;
out vec3 facing;
out vec4 tint;
void main() {
  uv = aUv0.xy * _MainTex_ST.xy + _MainTex_ST.zw;
  facing = Turned(aNormal);
  tint = aColor;
  gl_Position = Seen(Placed(aPosition));
}
#else
uniform sampler2D _MainTex;
uniform sampler2D _SupportTex;  // red: the share of _Color, the rest is _Color2; green: smoothness; blue: metal
uniform vec4 _Color;            // = 1 1 1 1
uniform vec4 _Color2;           // = 1 1 1 1
uniform float _Glossiness;      // = 0.4
uniform float _Metallic;
uniform vec4 _SSSColor;         // = 1 0.85 0.53 1   the light that shines through thin card
uniform float _SSSAmount;       // = 0.15
in vec2 uv;
in vec3 facing;
in vec4 tint;
void main() {
  vec4 card = texture(_MainTex, uv) * tint, support = texture(_SupportTex, uv);
  vec3 paint = card.rgb * mix(_Color2.rgb, _Color.rgb, support.r), normal = normalize(facing);
  const vec3 kLamp = vec3(-0.42, 0.74, -0.52), kEye = vec3(0.0, 0.0, -1.0);
  float smoothness = _Glossiness * support.g, metal = _Metallic * support.b, facesLamp = dot(normal, kLamp);
  float gleam = pow(max(dot(normal, normalize(kLamp + kEye)), 0.0), mix(8.0, 90.0, smoothness)) * smoothness;
  vec3 lit = paint * (0.42 + 0.62 * max(facesLamp, 0.0) * (1.0 - 0.4 * metal));
  lit += _SSSColor.rgb * paint * _SSSAmount * (1.0 - max(facesLamp, 0.0));
  color = vec4(lit + gleam * mix(vec3(1.0, 0.96, 0.86), paint * 1.6, metal), card.a * _Color.a);
}
#endif
)";

static constexpr const char* kDecal = R"(
#ifdef VERTEX
uniform vec4 _albedo_ST;  // = 1 1 0 0
out vec2 uv;
void main() {
  uv = aUv0.xy * _albedo_ST.xy + _albedo_ST.zw;
  gl_Position = Seen(Placed(aPosition));
}
#else
uniform sampler2D _albedo;
uniform vec4 _tintcolour;  // = 1 1 1 1
in vec2 uv;
void main() { color = texture(_albedo, uv) * _tintcolour; }
#endif
)";

std::vector<ShaderSource> PictureShaders() {
  const std::string over = engine::kOverPicture, box = kBoxShapes;
  return {
      {.name = "Lumaro/Light Box", .text = box + kLightBox, .blend = BlendMode::Opaque, .queue = 1000},
      {.name = "Lumaro/Sheets", .text = box + kSheets, .blend = BlendMode::Opaque, .queue = 1000},
      {.name = "Lumaro/Lit Sheets", .text = over + kLitSheets, .blend = BlendMode::Opaque},
      {.name = "Lumaro/Backdrop", .text = kBackdrop, .blend = BlendMode::Opaque, .queue = 1000},
      {.name = "Lumaro/Moving Figure", .text = kMovingFigure},
      {.name = "Lumaro/Pop-up", .text = kPopUp, .queue = 1001},
      {.name = "Lumaro/Colour Correction", .text = over + kCorrection, .blend = BlendMode::Opaque},
      {.name = "Lumaro/Overlay", .text = over + kOverlay, .blend = BlendMode::Opaque},
      {.name = "Lumaro/Glimmer", .text = over + kGlimmer, .blend = BlendMode::Opaque},
      {.name = "Lumaro/Box",
       .text = kBox,
       .blend = BlendMode::Opaque,
       .queue = 2000,
       .testsDepth = true,
       .writesDepth = true,
       .bothSides = false},
      {.name = "Lumaro/Decal", .text = kDecal, .queue = 3000, .testsDepth = true}};
}

}  // namespace lumaro
