/*
 * Turns lists of draw items into OpenGL calls and redraws just those areas of the display that
 * differ from the last picture. Draw passes a list straight to DrawNow or, while a picture is
 * being collected, stores it with its view. EndPicture then fingerprints the stored items, asks
 * `changes` for the areas that differ and draws the stored lists again for each area, cut by a
 * scissor. DrawNow prepares each item through the Use functions, which skip a setting that equals
 * the remembered one. That memory is valid from one Begin to the next, so an operation calls Begin
 * before it sets any state.
 */
#include "engine/render/gl/Painter.h"

#include <GLES3/gl3.h>

#include "core/time/FrameClock.h"
#include "engine/Single.h"
#include "engine/render/Display.h"
#include "engine/render/DrawList.h"
#include "engine/render/KeptPicture.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/QualitySettings.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/Shader.h"
#include "engine/render/gl/GlMesh.h"
#include "engine/render/gl/GlProgram.h"
#include "engine/render/gl/GlTexture.h"

namespace engine {

// The identity matrix. Copy uses it in place of a camera, so that the view moves nothing.
static constexpr std::array<float, 16> kWholeScreen{1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};

// An item without a material, or whose material has no program, gets the default shader, which
// must therefore exist.
static Shader& ShaderOf(const Material* material) {
  static const std::string kDefault = "UI/Default";
  if (material && material->program) return *material->program;
  return *Shader::Find(kDefault);
}

// A display whose context number is 0 also gives null, since there is nothing to draw with yet.
Painter* Painter::Current() {
  Display* display = Display::Current();
  return display && display->ContextNumber() ? &Single<Painter>() : nullptr;
}

// Also sets `targetSize`, which the viewport and scissor calculations read, so it must run before
// them.
void Painter::Begin(RenderTexture* target) {
  Display& display = *Display::Current();
  context = display.ContextNumber();
  glBindFramebuffer(GL_FRAMEBUFFER, target ? GlTexture::FramebufferOf(*target) : display.Framebuffer());
  targetSize = target ? Vec2{static_cast<float>(target->Width()), static_cast<float>(target->Height())}
                      : Vec2{static_cast<float>(display.Width()), static_cast<float>(display.Height())};
  GlTexture::ForgetBindings();
  // No real mode equals -1, so the first Use call after this reaches OpenGL. The two flags in the
  // next line instead match the scissor and stencil tests that are switched off below.
  blend = depth = sides = -1;
  clips = masks = false;
  program = nullptr;
  material = nullptr;
  mainTexture = nullptr;
  glFrontFace(GL_CW);
  glDisable(GL_SCISSOR_TEST);
  glDisable(GL_STENCIL_TEST);
  // glClear obeys the scissor and the colour mask, so a mask left over from an earlier item would
  // keep a later clear from changing the colours.
  glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
  // OpenGL uses this constant for attribute 1 when a mesh supplies no array for it.
  glVertexAttrib3f(1, 0, 1, 0);
  glVertexAttrib4f(3, 1, 1, 1, 1);  // the default colour of a mesh without colours is white
}

void Painter::Clear(RenderTexture* target, bool color, bool depthToo, Color background) {
  // What was collected so far must reach the display before the clear, or it would be drawn on top
  // of it later.
  if (!target) StopCollecting();
  Begin(target);
  // glClear leaves depth and stencil as they are where their write masks are off, so both are
  // opened first.
  UseDepth(/*tests=*/true, /*writes=*/true);
  glStencilMask(0xff);
  glClearColor(background.r, background.g, background.b, background.a);
  glClear((color ? GL_COLOR_BUFFER_BIT : 0) | (depthToo ? GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT : 0));
  if (target) GlTexture::Finish(*target);
}

// ---- The display's picture

void Painter::BeginPicture() {
  collected.clear();
  collects = KeptPicture::Current().isOn;
}

// Forgets the comparison even if nothing is being collected, because the display now gets content
// that `changes` has not seen. `collects` stays false until the next BeginPicture, so later calls
// to Draw go straight to the display.
void Painter::StopCollecting() {
  changes.Forget();
  if (!std::exchange(collects, false)) return;
  DrawCollected();
  collected.clear();
}

// Mesa's software draws in tiles. With several samples for each pixel, it also draws into the pixels just left of a
// scissor and below it, unless the scissor begins at a tile. But it leaves out the shapes that end in those pixels, and
// thin lines would remain there.
static Rect FromWholeTile(Rect area) {
  // Moves only the left and bottom edges outwards; the right and top edges stay. For x = 100 and
  // width = 50, left becomes 64 and the width 150 - 64 = 86.
  constexpr float kTile = 64;  // pixels
  const float left = std::floor(area.x / kTile) * kTile, bottom = std::floor(area.y / kTile) * kTile;
  return {left, bottom, area.Max().x - left, area.Max().y - bottom};
}

void Painter::EndPicture() {
  KeptPicture& picture = KeptPicture::Current();
  // Collecting was off or was stopped on the way, so everything is drawn already and only the
  // bookkeeping remains.
  if (!std::exchange(collects, false)) {
    changes.Forget();
    picture.hasChanged = true;
    return;
  }
  FindChanges();
  const std::vector<Rect>& areas = changes.Find();
  // Nothing differs, so the kept picture stays as it is. `hasChanged` is not set and the count of
  // large changes does not move.
  if (areas.empty()) return;
  picture.hasChanged = true;
  float changed = 0;  // pixels
  for (const Rect& area : areas) changed += area.width * area.height;
  // The flag comes from an earlier picture, since it is updated only at the end of this function.
  // A direct picture is drawn once as a whole, without `onlyArea`.
  if (picture.isDirect) {
    DrawCollected();
  } else {
    const bool hasSeveralSamples = QualitySettings::Current().antiAliasing > 1;
    // Each area costs a full pass over all collected lists; the scissor limits the pixels, not the
    // number of draw calls.
    for (const Rect& area : areas) {
      onlyArea = hasSeveralSamples ? FromWholeTile(area) : area;
      DrawCollected();
    }
    onlyArea.reset();
  }

  // With a target of 1000 x 500 pixels, a picture counts as large above 400,000 changed pixels.
  // The 30th such picture in a row switches `isDirect` on for the next one, and a single smaller
  // change sets the count to 0 and switches it off.
  constexpr float kNearlyAll = 0.8f;
  constexpr int kPicturesToDrawDirectly = 30;
  largeChanges = changed > kNearlyAll * targetSize.x * targetSize.y ? largeChanges + 1 : 0;
  picture.isDirect = largeChanges >= kPicturesToDrawDirectly;
}

void Painter::DrawCollected() {
  for (const Collected& each : collected) DrawNow(nullptr, each.view, *each.list);
}

void Painter::FindChanges() {
  const Display& display = *Display::Current();
  const int number = KeptPicture::Current().number;
  // A new number means that the kept picture is another one, so a comparison with the old content
  // would leave wrong pixels standing.
  if (std::exchange(pictureNumber, number) != number) changes.Forget();
  // Begin has not run for this picture yet, but PixelsOf and SeenArea need the size.
  targetSize = {static_cast<float>(display.Width()), static_cast<float>(display.Height())};
  changes.Begin({0, 0, targetSize.x, targetSize.y});
  for (const auto& [view, list] : collected) {
    pixels = PixelsOf(view);
    Fingerprint camera;
    camera.Add(view.worldToClip);
    camera.Add(view.viewport);
    camera.Add(view.clearColor);
    camera.Add(view.clearDepth);
    camera.Add(view.background);
    // The camera counts for all pixels of its view, so a new position or background marks the
    // whole view as changed.
    changes.Add(camera.Value(), pixels);
    list->InOrder([&](const DrawItem& item) {
      Fingerprint state;
      state.Add(StateOf(item, view));
      // Without a clip, an item can reach anywhere in its view.
      const Rect limits = item.clip ? SeenArea(*item.clip, item.placement, view) : pixels;
      // A mesh without parts is compared as a whole by its identity and version. As no box is
      // known, a change marks everything within its limits.
      if (item.mesh->parts.empty()) {
        state.Add(item.mesh->InstanceId());
        state.Add(GlMesh::Version(*item.mesh));
        return changes.Add(state.Value(), limits);
      }
      for (const MeshPart& part : item.mesh->parts) {
        // Each part starts from a copy of the item's state, so a change in one part marks its own
        // box and not those of its neighbours.
        Fingerprint whole = state;
        whole.Add(part.content);
        const Rect box = SeenArea(part.box, item.placement, view);
        const Rect withEdges{box.x - 1, box.y - 1, box.width + 2, box.height + 2};  // smooth edges reach further
        changes.Add(whole.Value(), Common(withEdges, limits));
      }
    });
  }
}

// Everything that affects how an item looks, except its vertices.
std::uint64_t Painter::StateOf(const DrawItem& item, const View& view) const {
  std::span<const std::string> keywords;
  if (item.material) keywords = item.material->keywords;
  Fingerprint state;
  // Uses the same shader, keywords and pass as UseValues. If DrawNow begins to read another
  // property of an item, it must be added here too, or a change of it would not be noticed.
  GlProgram::Of(ShaderOf(item.material), keywords, 0)->AddValues(state, item.block, item.material, item.texture);
  state.Add(ShaderOf(item.material).InstanceId());  // programs are shared by shaders that blend in different ways
  state.Add(view.worldToClip);
  state.Add(item.placement);
  state.Add(item.clip.value_or(Rect{}));
  state.Add(item.subMesh);
  state.Add(item.masking);
  state.Add(item.maskDepth);
  state.Add(item.visible);
  return state.Value();
}

void Painter::Draw(RenderTexture* target, const View& view, const DrawList& list) {
  // Drawing into a render texture is never put off, so the texture is ready when the collected
  // lists that show it are drawn.
  if (!target && collects) return collected.push_back({view, &list});
  if (!target) changes.Forget();
  DrawNow(target, view, list);
}

// Rounds instead of cutting off, so that a product such as 99.9999 becomes 100 and not 99.
static int Whole(float value) { return static_cast<int>(std::lround(value)); }

Rect Painter::PixelsOf(const View& view) const {
  return {view.viewport.x * targetSize.x, view.viewport.y * targetSize.y, view.viewport.width * targetSize.x,
          view.viewport.height * targetSize.y};
}

void Painter::DrawNow(RenderTexture* target, const View& view, const DrawList& list) {
  Begin(target);
  pixels = PixelsOf(view);
  glViewport(Whole(pixels.x), Whole(pixels.y), Whole(pixels.width), Whole(pixels.height));
  if (view.clearColor || view.clearDepth) {
    // glClear ignores the viewport and fills the whole target. A view that covers only a part of
    // it, or a redraw of one area, needs the scissor to protect the other pixels.
    if (onlyArea || view.viewport != Rect{0, 0, 1, 1}) {
      glEnable(GL_SCISSOR_TEST);
      UseScissor(pixels);
    }
    UseDepth(/*tests=*/true, /*writes=*/true);
    glStencilMask(0xff);
    glClearColor(view.background.r, view.background.g, view.background.b, view.background.a);
    glClear((view.clearColor ? GL_COLOR_BUFFER_BIT : 0) |
            (view.clearDepth ? GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT : 0));
    glDisable(GL_SCISSOR_TEST);
  }
  // `clips` stays false although the scissor test is on; UseClip checks `onlyArea` for this case.
  if (onlyArea) {
    glEnable(GL_SCISSOR_TEST);
    UseScissor(pixels);
  }
  list.InOrder([&](const DrawItem& item) {
    Shader* own = &ShaderOf(item.material);
    // The tag is looked up in the item's own shader, not in the replacement, which only does the
    // drawing.
    if (view.replacement && std::ranges::find(own->Source().tags, view.tag) == own->Source().tags.end()) return;
    Shader& shader = view.replacement ? *view.replacement : *own;
    const ShaderSource& source = shader.Source();
    UseBlend(static_cast<int>(source.blend));
    UseDepth(source.testsDepth, source.writesDepth);
    UseSides(source.bothSides);
    UseClip(item, view);
    UseMask(item);
    // This chooses `program`, so it must come before Place.
    UseValues(item, view, shader);
    program->Place(item.placement);
    GlMesh::Draw(*item.mesh, item.subMesh);
  });
  if (target) GlTexture::Finish(*target);
}

void Painter::UseBlend(int mode) {
  if (std::exchange(blend, mode) == mode) return;
  if (mode == static_cast<int>(BlendMode::Opaque)) return glDisable(GL_BLEND);
  glEnable(GL_BLEND);
  // Premultiplied colours already contain their opacity, so they are added in full. With plain
  // blending, a value of 1 at opacity 0.25 over 0.5 gives 0.25 + 0.75 * 0.5 = 0.625.
  GLenum source = mode == static_cast<int>(BlendMode::Premultiplied) ? GL_ONE : GL_SRC_ALPHA;
  GLenum behind = mode == static_cast<int>(BlendMode::Additive) ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA;
  // The opacity in a render texture. Additive light does not make it more opaque.
  glBlendFuncSeparate(source, behind, mode == static_cast<int>(BlendMode::Additive) ? GL_ZERO : GL_ONE, behind);
}

void Painter::UseDepth(bool tests, bool writes) {
  // OpenGL writes no depth while the depth test is off. So an item that writes without testing
  // keeps the test on, with GL_ALWAYS to let each pixel pass.
  int wanted = (tests ? 1 : 0) | (writes ? 2 : 0);
  if (std::exchange(depth, wanted) == wanted) return;
  if (wanted) glEnable(GL_DEPTH_TEST);
  else glDisable(GL_DEPTH_TEST);
  glDepthFunc(tests ? GL_LEQUAL : GL_ALWAYS);
  glDepthMask(writes);
}

void Painter::UseSides(bool both) {
  if (std::exchange(sides, both) == static_cast<int>(both)) return;
  if (both) glDisable(GL_CULL_FACE);
  else glEnable(GL_CULL_FACE);
}

void Painter::UseClip(const DrawItem& item, const View& view) {
  if (!item.clip) {
    if (!std::exchange(clips, false)) return;
    // During a redraw of one area the scissor must stay on. It goes back from the last clip to the
    // whole view, which UseScissor cuts to the area.
    if (onlyArea) UseScissor(pixels);
    else glDisable(GL_SCISSOR_TEST);
    return;
  }
  if (!std::exchange(clips, true)) glEnable(GL_SCISSOR_TEST);
  UseScissor(SeenArea(*item.clip, item.placement, view));
}

// Projects the four corners and returns the upright rectangle around them, so a rotated box gives
// a larger area than it covers. After the division by w, -1 to 1 spans the view: x = 0 in a view
// 800 pixels wide that starts at 0 lands on 400.
Rect Painter::SeenArea(Rect box, const Matrix& placement, const View& view) const {
  Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
  for (Vec2 corner : {box.Min(), box.Max(), Vec2{box.x, box.Max().y}, Vec2{box.Max().x, box.y}}) {
    Vec3 world = placement.Point(corner);
    const std::array<float, 16>& m = view.worldToClip;
    float w = m[3] * world.x + m[7] * world.y + m[11] * world.z + m[15];
    float x = (m[0] * world.x + m[4] * world.y + m[8] * world.z + m[12]) / w,
          y = (m[1] * world.x + m[5] * world.y + m[9] * world.z + m[13]) / w;
    Vec2 seen = pixels.Min() + Vec2{(x + 1) / 2, (y + 1) / 2} * pixels.Size();
    low = {std::min(low.x, seen.x), std::min(low.y, seen.y)};
    high = {std::max(high.x, seen.x), std::max(high.y, seen.y)};
  }
  // Clamping to the target gives a box outside it the size 0 and never a negative one. Edges from
  // -20 to 30.4 become 0 and 30. Rounding the edges instead of the size lets neighbouring boxes
  // share an edge.
  auto pixel = [](float value, float most) { return std::round(std::clamp(value, 0.0f, most)); };
  const Vec2 from{pixel(low.x, targetSize.x), pixel(low.y, targetSize.y)};
  return {from.x, from.y, pixel(high.x, targetSize.x) - from.x, pixel(high.y, targetSize.y) - from.y};
}

void Painter::UseScissor(Rect area) {
  if (onlyArea) area = Common(area, *onlyArea);
  glScissor(Whole(area.x), Whole(area.y), Whole(area.width), Whole(area.height));
}

void Painter::UseMask(const DrawItem& item) {
  using Masking = DrawItem::Masking;
  if (item.masking == Masking::None && item.maskDepth == 0 && item.visible) {
    if (!std::exchange(masks, false)) return;
    glDisable(GL_STENCIL_TEST);
    return glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
  }
  if (!std::exchange(masks, true)) glEnable(GL_STENCIL_TEST);
  // The stencil holds how many masks surround a pixel. A Begin at depth 0 passes where it is 0 and
  // raises it to 1; content at depth 1 passes there; an End at depth 0 tests for 0 + 1 and lowers
  // it to 0 again. Overlapping triangles of a mask count once, because the raised value fails the
  // test.
  int inside = item.maskDepth + (item.masking == Masking::End ? 1 : 0);
  glStencilFunc(GL_EQUAL, inside, 0xff);
  glStencilMask(0xff);
  glStencilOp(
      GL_KEEP, GL_KEEP,
      item.masking == Masking::Begin ? GL_INCR
      : item.masking == Masking::End
          ? GL_DECR
          : GL_KEEP);
  // The End draw only restores the stencil. With its colours on, it would paint the mask's shape
  // over the content.
  GLboolean shown = item.visible && item.masking != Masking::End;
  glColorMask(shown, shown, shown, shown);
}

// A float loses precision as it grows, and after some days effects would jerk. So the time begins anew each hour.
static float SecondsForShaders() { return static_cast<float>(std::fmod(FrameClock::Current().Time(), 3600)); }

void Painter::UseValues(const DrawItem& item, const View& view, Shader& shader) {
  std::span<const std::string> keywords;
  if (item.material) keywords = item.material->keywords;
  GlProgram* wanted = GlProgram::Of(shader, keywords, 0);
  // Begin clears `program`, so each DrawNow sends its view and time again with its first item.
  if (wanted != program) {
    program = wanted;
    program->Use(view.worldToClip, view.eye, SecondsForShaders());
  } else if (!item.block && material == item.material && mainTexture == item.texture && material) {
    return;
  }
  program->SetValues(item.block, item.material, item.texture);
  // A block can override values of the material, so null makes the next item send its values even
  // if it has the same material.
  material = item.block ? nullptr : item.material;
  mainTexture = item.texture;
}

void Painter::Copy(Texture& source, RenderTexture* target, Material* through, int pass) {
  static const std::string kCopy = "Hidden/Copy";
  if (!target) StopCollecting();
  Begin(target);
  glViewport(0, 0, static_cast<int>(targetSize.x), static_cast<int>(targetSize.y));
  Shader& shader = through && through->program ? *through->program : *Shader::Find(kCopy);
  UseBlend(static_cast<int>(shader.Source().BlendOf(pass)));
  // The copy covers the whole target and leaves its depth as it was.
  UseDepth(/*tests=*/false, /*writes=*/false);
  UseSides(/*both=*/true);
  std::span<const std::string> keywords;
  if (through) keywords = through->keywords;
  program = GlProgram::Of(shader, keywords, pass);
  program->Use(kWholeScreen, {}, SecondsForShaders());
  program->SetValues(nullptr, through, &source);
  program->Place(Matrix());
  GlMesh::FillScreen();
  if (target) GlTexture::Finish(*target);
}

void Painter::Grab(RenderTexture* target, RenderTexture& into) {
  // Draws it, because the other texture can have several samples, and OpenGL copies no framebuffer into those.
  if (target) return Copy(*target, &into, /*through=*/nullptr, /*pass=*/0);
  StopCollecting();
  unsigned to = GlTexture::FramebufferOf(into);
  Begin(nullptr);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, Display::Current()->FinishedFramebuffer());
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, to);
  // Scales if the sizes differ. The scissor also limits a blit, so it relies on Begin having
  // switched that off.
  glBlitFramebuffer(0, 0, static_cast<int>(targetSize.x), static_cast<int>(targetSize.y), 0, 0, into.Width(),
                    into.Height(), GL_COLOR_BUFFER_BIT, GL_LINEAR);
}

// Counts x and y from the lower left corner, and the lowest row comes first. `into` needs room for
// width * height pixels of four bytes each.
void Painter::Read(RenderTexture* target, int x, int y, int width, int height, std::uint32_t* into) {
  if (!target) StopCollecting();
  Begin(target);
  glBindFramebuffer(
      GL_FRAMEBUFFER, target ? GlTexture::FinishedFramebufferOf(*target) : Display::Current()->FinishedFramebuffer());
  glReadPixels(x, y, width, height, GL_RGBA, GL_UNSIGNED_BYTE, into);
}

void Painter::Discard(RenderTexture& texture) {
  Begin(&texture);
  const GLenum parts[] = {GL_COLOR_ATTACHMENT0, GL_DEPTH_ATTACHMENT, GL_STENCIL_ATTACHMENT};
  // The colour stands first in the list, so a count of 1 leaves out depth and stencil for a
  // texture that has none.
  glInvalidateFramebuffer(GL_FRAMEBUFFER, texture.DepthBits() > 0 ? 3 : 1, parts);
}

}  // namespace engine
