#pragma once
#include <array>

#include "core/math/Color.h"
#include "core/math/Matrix.h"
#include "core/math/Rect.h"
#include "engine/EngineClasses.h"
#include "engine/render/PictureChanges.h"

namespace engine {

class DrawList;
class GlProgram;
struct DrawItem;

// The position and direction of a camera, and the pixels that it fills.
struct View {
  std::array<float, 16> worldToClip{};  // in column order
  Vec3 eye;                             // the position of the camera
  Rect viewport{0, 0, 1, 1};            // as shares of the target
  bool clearColor = false, clearDepth = false;
  Color background;
  Shader* replacement = nullptr;  // draws all objects whose shader has this tag; others are not drawn
  std::string_view tag;
};

// Draws with OpenGL. Each call names its target: a render texture, or null for the display's picture.
// Between BeginPicture and EndPicture, Draw only collects what belongs to the display's picture. At the end, only what
// differs from the last picture is drawn.
class Painter {
 public:
  static Painter* Current();  // null without a display

  void BeginPicture();
  // `list` must stay as it is until the end of the picture.
  void EndPicture();
  // Draws at once what was collected, and everything that follows. For pictures that cannot be compared.
  void StopCollecting();

  void Clear(RenderTexture* target, bool color, bool depth, Color background);
  void Draw(RenderTexture* target, const View& view, const DrawList& list);
  void Copy(Texture& source, RenderTexture* target, Material* through, int pass);  // fills the whole target
  void Grab(RenderTexture* target, RenderTexture& into);                           // copies the current picture
  void Read(RenderTexture* target, int x, int y, int width, int height, std::uint32_t* into);
  void Discard(RenderTexture& texture);  // the texture's content is no longer needed

 private:
  struct Collected {
    View view;
    const DrawList* list;
  };
  void FindChanges();
  void DrawCollected();
  std::uint64_t StateOf(const DrawItem& item, const View& view) const;
  void DrawNow(RenderTexture* target, const View& view, const DrawList& list);
  Rect PixelsOf(const View& view) const;
  // The pixels that show a rectangle of a mesh.
  Rect SeenArea(Rect box, const Matrix& placement, const View& view) const;
  void UseScissor(Rect area);
  void Begin(RenderTexture* target);  // sets all states again, because other code may have changed them
  void UseBlend(int mode);
  void UseDepth(bool tests, bool writes);
  void UseSides(bool both);
  void UseClip(const DrawItem& item, const View& view);
  void UseMask(const DrawItem& item);
  void UseValues(const DrawItem& item, const View& view, Shader& shader);

  bool collects = false;
  std::vector<Collected> collected;
  PictureChanges changes;
  int pictureNumber = 0;         // the display's picture that `changes` knows
  std::optional<Rect> onlyArea;  // the pixels that are drawn again now
  int largeChanges = 0;          // the number of pictures in a row that differed nearly everywhere

  int context = 0;
  Vec2 targetSize;
  Rect pixels;  // the part of the target that shows the view
  // The current settings, so that none is set twice.
  int blend = -1, depth = -1, sides = -1;
  bool clips = false, masks = false;
  GlProgram* program = nullptr;
  // The material whose values the program has; null after a draw with a property block.
  const Material* material = nullptr;
  const Texture* mainTexture = nullptr;
};

}  // namespace engine
