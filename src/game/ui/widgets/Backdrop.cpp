#include "game/ui/widgets/Backdrop.h"

#include "art/SongArt.h"
#include "engine/render/Display.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/Shader.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/ImageMesh.h"
#include "engine/ui/RawImage.h"
#include "game/graphics/VantorFeatureScaling.h"
#include "game/ui/widgets/BackdropFigure.h"

namespace lumaro {

static void FillParent(const SceneObject& object) {
  auto& rect = *As<RectTransform>(object.Transform());
  rect.SetAnchorMin({0, 0});
  rect.SetAnchorMax({1, 1});
  rect.SetSizeDelta({0, 0});
}

void Backdrop::OnStarted() {
  if (!figure) AddFigure();
}

// The phone can take the picture away while the game is in the background.
void Backdrop::OnUpdate() {
  if (!picture || !picture->ContentsLost()) return;
  picture = nullptr;
  MarkVerticesDirty();
}

void Backdrop::AddFigure() {
  SceneObject* object = SceneObject::Create("Figure", Placement());
  figure = object->AddComponent<BackdropFigure>();
  FillParent(*object);
  object->Transform()->SetAsFirstSibling();
  figure->catchesTouches = false;
  picture = nullptr;  // the next one is drawn together with its figure
  MarkVerticesDirty();
}

void Backdrop::OnDisabled() {
  Graphic::OnDisabled();
  picture = nullptr;  // the picture is as large as the screen, so an invisible backdrop must not keep it
  if (figure) figure->Hide();
}

void Backdrop::OnThemeChanged() {
  if (picture) FadeAway();
}

void Backdrop::FadeAway() {
  SceneObject* before = SceneObject::Create("Before", Placement());
  auto* image = before->AddComponent<RawImage>();
  FillParent(*before);
  image->SetPicture(picture);
  image->catchesTouches = false;
  figure->Placement()->SetParent(before->Transform(), /*keepWorldPlacement=*/false);
  AddFigure();
  before->Transform()->SetSiblingIndex(1);  // below a still older picture that has not faded away yet
  FadeTo(*before->AddComponent<CanvasGroup>(), 0, Motion::kScreenIn.seconds)
      .Phase(UpdatePhase::Normal, /*unscaled=*/true)
      .OnComplete()
      .Add({before, [before] { Destroy(before); }});
}

// Returns the selected light box. Its lamp is placed where the screen has no text, and the figure moves with it.
LightBox Backdrop::Seen(Vec2 size) const {
  constexpr float kPhone = 16.0f / 9;
  const bool wide = size.x > size.y;
  LightBox box = Theme::SelectedBox();
  const float besideLamp = box.figureX - box.x;
  box.x = 0.5f;
  box.figureX = box.x + besideLamp * (wide ? 0.5f : 1);
  box.near = 0.12f;
  switch (view) {
    case View::Title:
      box.y = 0.4f;
      box.radius = 0.21f;
      box.grow = 1.44f;
      box.floor = 0.9f;
      box.figureSize = 0.1f;
      break;
    case View::Place:
      box.y = 0.29f;
      box.radius = 0.19f;
      box.grow = 1.42f;
      box.near = 0.09f;
      box.floor = 0.6f;  // the figure stands so high that the paper in front does not cover it
      box.figureSize = 0.085f;
      if (wide) {
        box.y = 0.26f;
        box.radius = 0.16f;
        box.floor = 0.72f;
        box.figureSize = 0.07f;
      } else if (const float height = size.y / size.x / kPhone; height < 1) {
        // On a tablet, a picture as wide as the screen would reach up to the texts above it.
        box.radius *= height;
        box.near *= height;
        box.figureSize *= height;
      }
      break;
    case View::Moment:
      box.y = 0.2f;
      box.radius = 0.33f;
      box.grow = 1.32f;
      box.floor = 0.5f;
      box.near = 0.36f;
      box.figure = LightBox::Figure::None;
      box.litSheets = 4;
      box.dimmedBy = 0.95f;
      break;
  }
  return box;
}

Ref<Texture> Backdrop::MainTexture() const { return picture; }

void Backdrop::PopulateMesh(MeshBuilder& mesh) {
  const core::Rect rect = Area().Rect();
  const Canvas* canvas = CanvasOf(*this);
  const float scale = canvas ? canvas->ScaleFactor() : 1;
  const int width = static_cast<int>(std::lround(rect.width * scale)),
            height = static_cast<int>(std::lround(rect.height * scale));
  if (width <= 0 || height <= 0 || !Display::Current() || !figure) return;
  if (!Shader::Find("Lumaro/Light Box")) ProvideSongArt();
  if (!picture || picture->Width() != width || picture->Height() != height) {
    LightBox box = Seen({static_cast<float>(width), static_cast<float>(height)});
    figure->moves = !scaling || (scaling->WhizzbangsEnabled() && !scaling->WhizzbangsAreSimple());
    figure->Show(box, width, height);
    box.figure = LightBox::Figure::None;
    picture = DrawBox(box, width, height);
  }
  ImageMesh{mesh, Tint()}.Quad(rect, {0, 0, 1, 1});
}

}  // namespace lumaro
