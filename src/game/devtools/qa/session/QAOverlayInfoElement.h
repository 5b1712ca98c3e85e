#pragma once
#include "game/devtools/qa/overlay/QAOverlayElement.h"

namespace lumaro {

class CMSABTesting;
class DeviceProfile;
class LocalSaves;

// Shows what a tester needs for a report: the build, the player and the A/B tests. It can also change the speed of the
// game's time, and restart the game.
class QAOverlayInfoElement final : public QAOverlayElement {
 public:
  void OnUpdate() override;

 protected:
  void Build(PanelRows rows) override;

 private:
  Task<> InitialiseAbTests();
  void HandleCopyClideSelected();
  void HandleTimescaleChanged(float newValue);
  void HandleResetTimescale();
  void SkipTutorial();
  Task<> SkipTutorialCoroutine();

  Inject<CMSABTesting> cmsAbTesting{optional};
  Inject<DeviceProfile> deviceProfile;
  Inject<LocalSaves> localSaves;
  Inject<logic::VexorPlayerData> playerData;

  Ref<Label> abTestLabel, timescaleLabel;
  Ref<Slider> timescaleSlider;
  bool isFollowing = false;  // true while OnUpdate changes the slider

 public:
  using Authored = Fields<QAOverlayElement>;
};

}  // namespace lumaro
