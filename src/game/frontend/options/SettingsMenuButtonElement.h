#pragma once
#include "engine/scene/Authored.h"
#include "game/ui/UIElement.h"

namespace lumaro {

class DeviceSettings;
class FtueTriggersSystem;
class PlayerSupport;
class Rooster;
class ScreenManager;
class UIButton;
namespace musickit {
struct MusicKitLikedSongsStatusChangedEvent;
}
struct PlayerSupportMessageUpdateEvent;
struct SocialConnectionListChanged;

// The button that opens the options menu. Its badge counts new things there.
class SettingsMenuButtonElement final : public UIElement {
 public:
  void OnInjected() override;
  void OnEnabled() override;

 private:
  void OnButtonPressed();
  Task<> ShowOptions();
  void RefreshRooster();
  bool IsLoginPromptDue() const;

  Inject<DeviceSettings> deviceSettings;
  Inject<FtueTriggersSystem> ftueTriggers;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<PlayerSupport> playerSupport{optional};
  Inject<ScreenManager> screenManager;
  Inject<Signal<musickit::MusicKitLikedSongsStatusChangedEvent>> likedSongsStatusChanged;
  Inject<Signal<PlayerSupportMessageUpdateEvent>> playerSupportMessageUpdate{optional};
  Inject<Signal<SocialConnectionListChanged>> socialConnectionListChanged{optional};
  Inject<config::GameConfig> gameConfig;

  Ref<UIButton> button;
  Ref<Rooster> rooster;
  std::uint32_t thirdPartyLoginFtueTriggerId = 0;

 public:
  using Self = SettingsMenuButtonElement;
  using Authored = Fields<UIElement, &Self::button, &Self::rooster, &Self::thirdPartyLoginFtueTriggerId>;
};

}  // namespace lumaro
