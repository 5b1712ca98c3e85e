#pragma once
#include "game/devtools/qa/overlay/QAOverlayElement.h"

namespace lumaro {

class CMSABTesting;
class DeviceProfile;
class LocalSaves;

// What a tester reports: build, player and A/B tests. It also sets the speed of the engine's time, and restarts.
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
  bool isFollowing = false;  // the slider shows a speed that somebody else has set

 public:
  using Authored = Fields<QAOverlayElement>;
};

}  // namespace lumaro
