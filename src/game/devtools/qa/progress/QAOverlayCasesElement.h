#pragma once
#include "game/devtools/qa/overlay/QAOverlayElement.h"
#include "model/config/boxes.h"

namespace lumaro {

class TimeElement;
struct TimeCheatEvent;
namespace logic {
class IVexorTime;
class UserDebugData;
}  // namespace logic

// Boxes and time: puts a full box into the player's first slot, and moves the game's clock forwards.
class QAOverlayCasesElement final : public QAOverlayElement {
 protected:
  void Build(PanelRows rows) override;
  void Refresh() override { RefreshSkipTime(); }

 private:
  void AddQuickCase(PanelRows& line, std::string_view label);
  void AddCase(const config::GachaBoxTemplate& box);
  void HandleAddDropdownCaseSelected();
  void HandleSkip(TimeSpan span);
  void OnTimeCheatEvent(const TimeCheatEvent& event) { RefreshSkipTime(); }
  void RefreshSkipTime();

  Inject<logic::IVexorTime> vexorTime;
  Inject<logic::UserDebugData> userDebugData;

  Ref<SceneObject> boxTemplate;
  std::string caseA, caseB;  // labels of the boxes that have a button of their own

  Ref<Dropdown> caseDropdown;
  std::vector<Ptr<config::GachaBoxTemplate>> GachaBoxes;  // as the choice lists them
  Ref<TimeElement> cheatTime;                             // skipped so far
  Ref<Label> debugTimeLabel;                              // the game's time

 public:
  using Self = QAOverlayCasesElement;
  using Authored = Fields<QAOverlayElement, &Self::boxTemplate, &Self::caseA, &Self::caseB>;
};

}  // namespace lumaro
