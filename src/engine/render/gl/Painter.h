#pragma once
#include <array>

#include "core/geometry/Color.h"
#include "core/geometry/Rect.h"
#include "engine/EngineClasses.h"

namespace engine {

class DrawList;
class GlProgram;
struct DrawItem;

// From where something is seen, and which pixels show it.
struct View {
  std::array<float, 16> worldToClip{};  // column by column
  Vec3 eye;                             // where the camera is
  Rect viewport{0, 0, 1, 1};            // as a share of the target
  bool clearColor = false, clearDepth = false;
  Color background;
  Shader* replacement = nullptr;  // in place of all shaders that have this tag; others are not drawn
  std::string_view tag;
};

// Draws with OpenGL. Every call says into what: a render texture or, without one, the display's picture.
class Painter {
 public:
  static Painter* Current();  // none without a display

  void Clear(RenderTexture* target, bool color, bool depth, Color background);
  void Draw(RenderTexture* target, const View& view, const DrawList& list);
  void Copy(Texture& source, RenderTexture* target, Material* through, int pass);  // over all of the target
  void Grab(RenderTexture* target, RenderTexture& into);                           // what is there so far
  void Read(RenderTexture* target, int x, int y, int width, int height, std::uint32_t* into);
  void Discard(RenderTexture& texture);  // its contents

 private:
  void Begin(RenderTexture* target);  // whoever else has drawn meanwhile left settings of his own
  void UseBlend(int mode);
  void UseDepth(bool tests, bool writes);
  void UseSides(bool both);
  void UseClip(const DrawItem& item, const View& view);
  void UseMask(const DrawItem& item);
  void UseValues(const DrawItem& item, const View& view, Shader& shader);

  int context = 0;
  Vec2 targetSize;
  Rect pixels;  // of the target, that show the view
  // What is set at the moment; nothing is set twice.
  int blend = -1, depth = -1, sides = -1;
  bool clips = false, masks = false;
  GlProgram* program = nullptr;
  const Material* material = nullptr;  // whose values the program has; none with a block
  const Texture* mainTexture = nullptr;
};

}  // namespace engine
