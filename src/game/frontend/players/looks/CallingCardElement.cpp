#include "game/frontend/players/looks/CallingCardElement.h"

#include "engine/scene/EngineObject.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "game/assets/streaming/AssetLoadingPriority.h"
#include "game/assets/streaming/EngineAssetAssetLoader.h"
#include "game/config/values/Gradients.h"
#include "game/frontend/players/looks/CallingCardVisualsElement.h"
#include "game/ui/images/VantorEngineAssetLoaderProgressElement.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/shapes/GradientCore.h"
#include "model/assets.h"
#include "model/config/cosmetics.h"
#include "model/config/game.h"
#include "model/config/interface.h"
#include "model/vantor.model.h"
#include "model/vantor.model/cosmetics.h"

namespace lumaro {

void CallingCardElement::Setup(const Ptr<CallingCardTemplate>& card, const Ptr<model::CallingCardTO>& ownersRecord) {
  if (card && card == callingCardTemplate) {
    if (!ownersRecord || (callingCardTO && ownersRecord->seasonLevel == callingCardTO->seasonLevel)) return;
    callingCardTO = ownersRecord;
    if (visuals) visuals->Setup(*card, ownersRecord.get());
    return;
  }

  CleanupLoadedAsset();
  callingCardTemplate = card;
  callingCardTO = ownersRecord;
  SetupTintableGraphics();
  SetLoaded(false);
  prefabAsset = GetVisualPrefab();
  if (!prefabAsset) return;
  assetLoader->LoadEngineAsset<SceneObject>(
      prefabAsset, this, AssetLoadingPriority::CALLING_CARD_PRIORITY, /*notifyImmediately=*/true);
  if (downloadProgressElement) downloadProgressElement->Setup<SceneObject>(prefabAsset);
}

assets::EngineAsset* CallingCardElement::GetVisualPrefab() const {
  if (!callingCardTemplate) return nullptr;
  const auto& shared = gameConfig->CallingCardSettings;
  if (callingCardTemplate->visualsPrefab() || !shared) return callingCardTemplate->visualsPrefab();
  return callingCardTemplate->showsSeasonLevel
             ? shared->sharedEliteCallingCardPrefab()
             : shared->sharedNormalCallingCardPrefab();
}

void CallingCardElement::AssetBundleLoadUpdate(
    EngineAssetLoadState loadState, const EngineAssetLoadProgressData& data) {
  if (loadState != EngineAssetLoadState::ObjectLoaded || visuals || !prefabAsset ||
      data.EngineAsset->id != prefabAsset->id)
    return;
  auto* loaded = As<SceneObject>(data.LoadedObject);
  Ref<CallingCardVisualsElement> prefab = loaded ? loaded->GetComponent<CallingCardVisualsElement>() : nullptr;
  if (!prefab) return;
  visuals = engineFactory->InstantiateFromPrefab(prefab, visualsParent);
  visuals->Setup(*callingCardTemplate, callingCardTO.get());
  SetLoaded(true);
}

void CallingCardElement::SetupTintableGraphics() {
  if (!callingCardTemplate) return;
  for (const config::CmsVisualModifier& modifier : callingCardTemplate->visualModifiers)
    if (const auto* colours = As<const config::CmsGradientModifier>(&modifier); colours && colours->gradient)
      for (const Ref<FlowImage>& graphic : tintableGraphics)
        if (auto* core = graphic->GetImageComponent<GradientCore>()) core->SetGradient(ToGradient(*colours->gradient));
}

void CallingCardElement::SetLoaded(bool loaded) {
  using State = CallingCardElementState::State;
  if (!states) return;
  states->SetStateActive(State::Loading, !loaded);
  states->SetStateActive(State::Loaded, loaded);
}

void CallingCardElement::CleanupLoadedAsset() {
  if (visuals) Destroy(std::exchange(visuals, nullptr)->Owner());
  if (prefabAsset && assetLoader) assetLoader->StopCaringAboutEngineAssetDownload(prefabAsset, this);
  if (prefabAsset && downloadProgressElement) downloadProgressElement->Clear();
  prefabAsset = nullptr;
  callingCardTemplate = nullptr;
}

}  // namespace lumaro
