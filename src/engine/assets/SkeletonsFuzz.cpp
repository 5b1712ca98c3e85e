// Shows downloaded emojis: an atlas and a skeleton, with a zero byte between them.
#include "core/testing/Fuzz.h"
#include "core/time/FrameClock.h"
#include "engine/EngineComponents.h"
#include "engine/assets/SceneManager.h"
#include "engine/assets/SkeletonData.h"
#include "engine/assets/SkeletonGraphic.h"
#include "engine/render/MeshBuilder.h"
#include "engine/render/Texture2D.h"

using namespace engine;

// The clock is static, so the pointer that Prepare() installs stays valid through all calls of
// Try().
static SteppedFrameClock& Clock() {
  static SteppedFrameClock clock;
  return clock;
}

void Prepare(FuzzSeeds& seeds) {
  RegisterEngineComponents();
  FrameClock::Install(&Clock());
  const std::string images = BuiltContent() + "/../served/images/";
  const Bytes atlas = ReadFile(images + "moon-atlas").value(), skeleton = ReadFile(images + "moon-skeleton").value();
  seeds.Add(Concat(TextOf(atlas), '\0', TextOf(skeleton)));
}

void Try(FuzzInput input) {
  const std::string_view text = TextOf(input);
  // Without a zero byte, the whole input is the atlas and the skeleton is empty. With "ab", a zero
  // and "cd", end is 2 and the skeleton starts at 3.
  const std::size_t end = std::min(text.find('\0'), text.size());
  const auto skeleton = SkeletonData::Create(
      text.substr(std::min(end + 1, text.size())), text.substr(0, end), Texture2D::Create(64, 64), nullptr);
  if (!skeleton) return;
  SceneObject* object = SceneObject::Create("Emoji");
  auto* graphic = object->AddComponent<SkeletonGraphic>();
  graphic->data = skeleton;
  graphic->Initialize(/*overwrite=*/true);
  // The last skin stays chosen for the animations below.
  for (const auto& skin : skeleton->skins) graphic->SetSkin(skin.name);
  for (const auto& animation : skeleton->animations) {
    graphic->PlayAnimation(animation.name, /*loop=*/true);
    // The clock moves before the update, so that the mesh shows a moment inside the animation and
    // not just its first keys.
    Clock().Advance(0.3f);
    graphic->OnUpdate();
    MeshBuilder mesh;
    graphic->PopulateMesh(mesh);
  }
  graphic->MatchRectToBounds();
  // Removes the object at once, so that objects do not pile up over many inputs.
  DestroyImmediate(object);
}
