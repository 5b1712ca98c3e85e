#include "game/othergames/TransformExtensions.h"

#include "core/math/Interpclamp.h"
#include "engine/render/Material.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/ScrollView.h"
#include "game/config/values/MathEngineUtils.h"
#include "game/ui/motion/AnimSequencer.h"

namespace lumaro {

void TransformExtensions::Clear(const Ref<Transform>& transform) {
  if (!transform) return;
  transform->SetLocalPosition({});
  transform->SetLocalRotation({});
  transform->SetLocalScale({1, 1, 1});
}

static void SetLocal(const Ref<Transform>& transform, float Vec3::* component, float value) {
  if (!transform) return;
  Vec3 position = transform->LocalPosition();
  position.*component = value;
  transform->SetLocalPosition(position);
}

void TransformExtensions::SetLocalX(const Ref<Transform>& transform, float value) {
  SetLocal(transform, &Vec3::x, value);
}

void TransformExtensions::SetLocalY(const Ref<Transform>& transform, float value) {
  SetLocal(transform, &Vec3::y, value);
}

void TransformExtensions::SetLocalZ(const Ref<Transform>& transform, float value) {
  SetLocal(transform, &Vec3::z, value);
}

void TransformExtensions::SetAnchoredPositionX(const Ref<RectTransform>& rectTransform, float value) {
  if (rectTransform) rectTransform->SetAnchoredPosition({value, rectTransform->AnchoredPosition().y});
}

void TransformExtensions::SetAnchoredPositionY(const Ref<RectTransform>& rectTransform, float value) {
  if (rectTransform) rectTransform->SetAnchoredPosition({rectTransform->AnchoredPosition().x, value});
}

void TransformExtensions::Set(const Ref<Transform>& transform, const Ref<Transform>& otherTransform) {
  if (!transform || !otherTransform) return;
  transform->SetPosition(otherTransform->Position());
  transform->SetRotation(otherTransform->Rotation());
  transform->SetLocalScale(otherTransform->LocalScale());
}

void TransformExtensions::MoveToParentAndMatchSize(
    const Ref<Transform>& sourceTransform, const Ref<Transform>& moveTo) {
  auto* source = As<RectTransform>(sourceTransform);
  auto* parent = As<RectTransform>(moveTo);
  if (!source || !parent) return;
  source->SetParent(parent);
  source->SetLocalScale({1, 1, 1});
  source->SetAnchoredPosition({});
  source->SetSizeDelta(parent->Rect().Size());
}

void TransformExtensions::Pulse(Transform& toPulse, float scale, float duration) {
  Tweens::CompleteAll(&toPulse);
  PunchScale(toPulse, {scale, scale, scale}, duration).Phase(UpdatePhase::Normal, /*unscaled=*/true);
}

Ptr<config::TransformTemplate> TransformTemplateExtensions::Create(const Transform& transform) {
  auto stored = New<config::TransformTemplate>();
  SetPosition(*stored, transform.Position());
  SetRotation(*stored, transform.Rotation());
  return stored;
}

void TransformTemplateExtensions::Apply(const config::TransformTemplate& stored, Transform& transform) {
  transform.SetPosition(GetPosition(stored));
  transform.SetRotation(GetRotation(stored));
}

Vec3 TransformTemplateExtensions::GetPosition(const config::TransformTemplate& stored) {
  return stored.Position ? MathEngineUtils::Vec3ToVector3(*stored.Position) : Vec3();
}

Quat TransformTemplateExtensions::GetRotation(const config::TransformTemplate& stored) {
  return stored.Rotation ? MathEngineUtils::QuatToQuaternion(*stored.Rotation) : Quat();
}

void TransformTemplateExtensions::SetPosition(config::TransformTemplate& stored, Vec3 position) {
  stored.Position = MathEngineUtils::Vector3ToVec3(position);
}

void TransformTemplateExtensions::SetRotation(config::TransformTemplate& stored, Quat rotation) {
  stored.Rotation = MathEngineUtils::QuaternionToQuat(rotation);
}

void GameObjectExtensions::SetLayerAndChildLayers(const Ref<SceneObject>& go, int layer) {
  if (!go) return;
  for (Transform* each : go->GetComponentsInChildren<Transform>(/*includeInactive=*/true)) each->Owner()->layer = layer;
}

void GameObjectExtensions::SetHideFlagsRecursive(const Ref<SceneObject>& go, HideFlags flags) {
  if (!go) return;
  for (Transform* each : go->GetComponentsInChildren<Transform>(/*includeInactive=*/true))
    each->Owner()->hidden = flags;
}

void GameObjectExtensions::HideIfParented(const Ref<SceneObject>& go, const Ref<Transform>& alsoMoveToParent) {
  if (!go || !go->Parent()) return;
  go->SetActive(false);
  if (alsoMoveToParent) go->Transform()->SetParent(alsoMoveToParent);
}

float ScrollRectExtensions::GetVerticalLerpValForCentredChildPosition(
    const Ref<ScrollView>& scrollRect, float targetYPos) {
  if (!scrollRect || !scrollRect->content) return 0;
  const Rect content = scrollRect->content->Rect();
  const RectTransform* view =
      scrollRect->viewport ? scrollRect->viewport.get() : scrollRect->GetComponent<RectTransform>();
  const float halfView = view->Rect().height / 2;
  return static_cast<float>(Interpclamp(1, 0, targetYPos, content.y + content.height - halfView, content.y + halfView));
}

Task<> UIAnimSequencerExtensions::PlaySequenceUntilEnd(Ref<AnimSequencer> sequence) {
  if (sequence) co_await sequence->PlayCoroutine(SequenceEventActions::PlayForward);
}

void MaterialExtensions::SetKeywords(const Ref<Material>& material, const std::vector<std::string>& prefixesToRemove,
                                     const std::vector<std::string>& keywordsToAdd) {
  if (!material) return;
  for (const std::string& unwanted : prefixesToRemove)
    std::erase_if(
        material->keywords, [&](const std::string& keyword) { return keyword.find(unwanted) != keyword.npos; });
  material->keywords.insert(material->keywords.end(), keywordsToAdd.begin(), keywordsToAdd.end());
}

}  // namespace lumaro
