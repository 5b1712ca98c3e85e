#include "engine/ui/Toggle.h"
#include "game/config/DeviceSettings.h"
#include "game/frontend/options/OptionsFeature.h"
#include "game/frontend/options/SettingsDialog.h"
#include "game/services/actions/ActionsSystem.h"
#include "game/services/actions/FtueTriggersSystem.h"
#include "game/ui/UiFeature.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/testing/WidgetStages.h"
#include "logic/cosmetics/UserCosmetics.h"
#include "logic/features/FeatureFlags.h"
#include "logic/platform/VexorPlayerData.h"
#include "logic/profile/UserCampaignSongsProfile.h"
#include "logic/profile/UserFtueFlags.h"
#include "logic/testing/SmallGame.h"

namespace lumaro {

template <class... T> static void BindFrom(DiContainer& rules, DiContainer& services) {
  (services.Bind<T>().FromInstance(rules.Resolve<T>()), ...);
}

// All switches, for a new player of a small game. What they change is not stored.
static const AddStage settings("SettingsDialog", [](Stage& stage) {
  UseTexts({"widgets", "texts", "account", "results"});
  UseWidgets();
  UiFeature::RegisterTypes();
  OptionsFeature::RegisterTypes();
  static Static<Ref<logic::SmallGame>> game;
  static Static<Ref<logic::VexorContext>> rules;
  *game = New<logic::SmallGame>(New<FixedClock>(DateTime::FromUnixMilliseconds(1'700'000'000'000)));
  *rules = (*game)->NewContext((*game)->NewProfile());
  DiContainer& services = stage.Services();
  services.Bind<config::GameConfig>().FromInstance((*game)->config);
  services.Bind<DeviceSettings>().FromInstance(New<DeviceSettings>(New<MemoryPrefsStorage>())).And<DeveloperSettings>();
  services.Bind<EventBus>();
  services.Bind<ICoroutineRunner>().From<TaskRunner>();
  services.Bind<Signal<FtueTriggerEvent>>();
  services.Bind<ActionsSystem>().FromNull();
  services.Bind<FtueTriggersSystem>();
  BindFrom<logic::FeatureFlags, logic::Requirements, logic::UserCampaignSongsProfile, logic::UserCurrencies,
           logic::UserFtueFlags, logic::UserPlayerCustomisations, logic::VexorPlayerData>(
      *(*rules)->DiContainer(), services);
  services.Bind<logic::VexorLegacyClient>().FromNull();
  services.Bind<ScreenManager>().FromNull();

  SceneObject* dialog = stage.ShowUnfinished(ComponentTypeOf<SettingsDialog>());
  stage.Expect("the switches are there", [=] { return dialog->GetComponentsInChildren<Toggle>().size() >= 4; });
});

}  // namespace lumaro
