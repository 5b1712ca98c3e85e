/*
 * Implements small, independent helpers for scenes: tinting particles, playing animations, placing
 * a sprite at another's edge, scrolling a picture, keeping destroy callbacks, rebinding a skinned
 * mesh and saving a camera's picture. UvAnimator is driven by the engine, while others, such as
 * Trigger and Combine, do their work when called. They share no state with each other; the
 * screenshot function builds on ScreenshotHelper's static functions and so does not stop time.
 */
#include "game/componentlibrary/props/SmallComponents.h"

#include <filesystem>

#include "core/math/Mix.h"
#include "engine/app/EngineLog.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "engine/render/Sprite.h"
#include "engine/render/Texture.h"
#include "game/componentlibrary/props/ScreenshotHelper.h"

namespace lumaro {

// Blends from the current colour, so repeated calls add up: with a blend value of 0.5, a channel
// going from 0 to 1 is at 0.5 after the first call and at 0.75 after the second.
void TintParticle::SetColour(Color c) {
  for (const ParticleSystemData& effect : ParticleEffects)
    if (effect.system)
      effect.system->startColor = Mix(effect.system->startColor, c, std::clamp(effect.colourBlendValue, 0.0f, 1.0f));
}

void TriggerChildAnimators::Trigger() {
  // Searched only while the list is empty. Animations filled in beforehand are kept, and children
  // added after a successful search are not picked up.
  if (anim.empty())
    for (Animation* each : Owner()->GetComponentsInChildren<Animation>()) anim.emplace_back(each);
  for (const Ref<Animation>& each : anim)
    if (each) each->Play(trigger);
}

static float DrawnHeight(const SpriteRenderer& renderer) {
  const Ref<Sprite>& sprite = renderer.Picture();
  if (!sprite) return 0;
  const SpriteBorder& border = sprite->border;
  // A sprite with a border is stretched to the renderer's size, so its own outline would give the
  // wrong height.
  if (border.left + border.right + border.bottom + border.top > 0) return renderer.size.y;
  return sprite->Outline()[2].y - sprite->Outline()[0].y;
}

void UISlicedSpriteAnchor::Follow() {
  if (!spriteToAnchorTo || verticalAnchor == VerticalAnchor::None) return;
  const float half = DrawnHeight(*spriteToAnchorTo) / 2;
  Vec3 place = Placement()->LocalPosition();
  // Measured from the parent's origin, so the sprite is expected to be centred there. A height of
  // 3 gives 1.5 for the top and -1.5 for the bottom; the remaining choice gives 0.
  place.y = verticalAnchor == VerticalAnchor::Top ? half : verticalAnchor == VerticalAnchor::Bottom ? -half : 0;
  Placement()->SetLocalPosition(place);
}

void UvAnimator::OnCreated() {
  if (!image) image = GetComponent<RawImage>();
  // The window moves past the picture's edge, so the picture has to repeat there.
  if (image && image->Picture()) image->Picture()->wrap = TextureWrap::Repeat;
}

void UvAnimator::OnUpdate() {
  if (!image) return;
  // Keeps the offset small, as a float that grew for hours would lose precision and make the
  // motion jerky. 1.25 becomes 0.25 and -0.25 becomes 0.75, which look the same on a repeating
  // picture.
  auto wrapped = [](float at) { return at >= 0 && at <= 1 ? at : at - std::floor(at); };
  const float seconds = FrameClock::Current().DeltaTime();
  Rect window = image->UvRect();
  window.x = wrapped(window.x + uSpeed * seconds);
  window.y = wrapped(window.y + vSpeed * seconds);
  image->SetUvRect(window);
}

void OnDestroyNotify::AddOnDestroyCallback(const Callback<>& callback) {
  // Adding and removing take the same lock, so they can be called from different threads.
  const std::lock_guard lock(guard);
  OnDestroyCallback.Add(callback);
}

void OnDestroyNotify::RemoveOnDestroyCallback(const Callback<>& callback) {
  const std::lock_guard lock(guard);
  OnDestroyCallback.Remove(callback);
}

// Points the mesh at another skeleton by replacing each bone with the one of the same name below
// the new root, which must not be null. If a name occurs twice, the first match is used.
void SkinnedMeshCombiner::Combine(SkinnedMeshRenderer& skr, const Ref<Transform>& rootBoneTransform) {
  skr.rootBone = rootBoneTransform;
  const std::vector<Transform*> skeleton =
      rootBoneTransform->Owner()->GetComponentsInChildren<Transform>(/*includeInactive=*/true);
  for (Ref<Transform>& bone : skr.bones) {
    const auto match =
        std::ranges::find_if(skeleton, [&](const Transform* each) { return bone && each->Name() == bone->Name(); });
    // A bone without a match becomes null but keeps its place, because the mesh's skin weights
    // refer to bones by index.
    bone = match == skeleton.end() ? nullptr : *match;
  }
}

void ScreenshotTakerUtils::TakeScreenshot(
    Camera& myCamera, const std::string& path, int resWidth, int resHeight, int scale, bool isTransparent) {
  // The limit applies after scaling and to each side separately: 3000 at scale 2 becomes 4096, so
  // a large scale can change the proportions.
  auto side = [scale](int wanted) { return std::clamp(wanted * scale, 1, ScreenshotHelper::kLargestSide); };
  const Ref<Texture2D> picture = ScreenshotHelper::RenderCamera(myCamera, side(resWidth), side(resHeight));
  constexpr std::uint32_t kOpaque = 0xff000000;
  // Fills the alpha byte and leaves the colours as they are.
  if (!isTransparent)
    for (std::uint32_t& pixel : picture->Pixels()) pixel |= kOpaque;
  ScreenshotHelper::SaveTextureToPNG(*picture, path);
  // WriteFile's outcome is not looked at, so the message depends on whether a file is there.
  if (std::filesystem::exists(path))
    EngineLog::Write(EngineLogKind::Log, "Took screenshot to: " + std::filesystem::absolute(path).string());
}

}  // namespace lumaro
