#pragma once
#include "game/devtools/qa/overlay/QAOverlayElement.h"

namespace lumaro {

class VideoAdController;

// Shows the state of the ad system, and three pages with details.
class QAOverlayVideoAdsInitStateElement final : public QAOverlayElement {
 public:
  void OnUpdate() override;

 protected:
  void Build(PanelRows rows) override;

 private:
  template <class Panel> void AddPage(PanelRows& rows);
  void ShowAdSegmentationPanel() { ShowPage(0); }
  void ShowUnlockRequirementsPanel() { ShowPage(1); }
  void ShowAdQueryPanel() { ShowPage(2); }
  void ShowPage(std::size_t shown);

  Inject<VideoAdController> videoAdController;

  Ref<Label> InitialisationState;
  std::vector<Ref<SceneObject>> pages;

 public:
  using Authored = Fields<QAOverlayElement>;
};

}  // namespace lumaro
