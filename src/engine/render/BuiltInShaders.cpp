#include "engine/render/BuiltInShaders.h"

namespace engine {

// Multiplies the picture by the tint and the colours of the vertices. Nearly transparent pixels are left out, so that a
// mask has the shape of its picture.
static constexpr const char* kFlat = R"(
#ifdef VERTEX
uniform vec4 _MainTex_ST;  // = 1 1 0 0
out vec2 uv;
out vec4 tint;
void main() {
  uv = aUv0.xy * _MainTex_ST.xy + _MainTex_ST.zw;
  tint = aColor;
  gl_Position = Seen(Placed(aPosition));
}
#else
uniform sampler2D _MainTex;
uniform vec4 _Color;  // = 1 1 1 1
in vec2 uv;
in vec4 tint;
void main() {
  color = texture(_MainTex, uv) * tint * _Color;
  if (color.a < 0.002) discard;
}
#endif
)";

const char* const kOverPicture = R"(
#ifdef VERTEX
out vec2 uv;
void main() {
  uv = aUv0.xy;
  gl_Position = Seen(Placed(aPosition));
}
#else
uniform sampler2D _MainTex;
in vec2 uv;
)";

static constexpr const char* kCopy = R"(
void main() { color = texture(_MainTex, uv); }
#endif
)";

// Averages nine points around each pixel. Nearer points count more.
static constexpr const char* kBlur = R"(
uniform float _Radius;  // = 1
void main() {
  vec2 apart = _Radius / vec2(textureSize(_MainTex, 0));
  color = vec4(0.0);
  for (int x = -1; x <= 1; ++x)
    for (int y = -1; y <= 1; ++y)
      color += texture(_MainTex, uv + vec2(x, y) * apart) * float((2 - abs(x)) * (2 - abs(y))) / 16.0;
}
#endif
)";

static constexpr const char* kAlphaComposer = R"(
uniform sampler2D _AlphaTex;
void main() { color = vec4(texture(_MainTex, uv).rgb, texture(_AlphaTex, uv).a); }
#endif
)";

const std::vector<ShaderSource>& BuiltInShaders() {
  static const std::vector<ShaderSource> all{
      {.name = "UI/Default", .text = kFlat},
      {.name = "Sprites/Default", .text = kFlat},
      {.name = "Hidden/Copy", .text = std::string(kOverPicture) + kCopy, .blend = BlendMode::Opaque},
      {.name = "Kestrun/BlurPass", .text = std::string(kOverPicture) + kBlur, .blend = BlendMode::Opaque},
      {.name = "Hidden/Kestrun/Alpha Composer",
       .text = std::string(kOverPicture) + kAlphaComposer,
       .blend = BlendMode::Opaque}};
  return all;
}

}  // namespace engine
