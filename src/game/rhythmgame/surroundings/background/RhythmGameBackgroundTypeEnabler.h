/*
 * Compares the background type of the current skin with an authored list when the component
 * starts, and switches a group of objects to match.
 */
#pragma once
#include "game/app/LateInjectableEngineBehaviour.h"
#include "game/config/values/TrackSkinExtensions.h"
#include "game/rhythmgame/track/RhythmGameTrackSkinProvider.h"

namespace lumaro {

// Activates objects only for track skins with certain types of backgrounds.
class RhythmGameBackgroundTypeEnabler final : public LateInjectableEngineBehaviour {
  void LateInjectStart() override {
    const Ptr<RhythmGameTrackSkinProvider::TrackSkin> skin = skinProvider ? skinProvider->Skin() : nullptr;
    // Without a skin, the objects keep their authored state.
    if (!skin) return;
    // With an empty list no type fits, so the objects are deactivated.
    const bool fits =
        std::ranges::find(backgroundTypesWhenEnabled, TrackSkinExtensions::GetBackgroundType(skin.get())) !=
        backgroundTypesWhenEnabled.end();
    // Sets both states, so objects that were active are switched off if the type does not fit.
    for (const Ref<SceneObject>& object : objectsToEnable)
      if (object) object->SetActive(fits);
  }

  Inject<RhythmGameTrackSkinProvider> skinProvider{optional};
  std::vector<eTrackSkinBackgroundType> backgroundTypesWhenEnabled;
  std::vector<Ref<SceneObject>> objectsToEnable;

 public:
  using Authored = Fields<LateInjectableEngineBehaviour, &RhythmGameBackgroundTypeEnabler::backgroundTypesWhenEnabled,
                          &RhythmGameBackgroundTypeEnabler::objectsToEnable>;
};

}  // namespace lumaro
