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

// Adds a full box to the player's first slot, and moves the game's clock forward.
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
  std::string caseA, caseB;  // labels of the two boxes that have their own buttons

  Ref<Dropdown> caseDropdown;
  std::vector<Ptr<config::GachaBoxTemplate>> GachaBoxes;  // in the order of the list
  Ref<TimeElement> cheatTime;                             // how far the clock was moved
  Ref<Label> debugTimeLabel;                              // the game's current time

 public:
  using Self = QAOverlayCasesElement;
  using Authored = Fields<QAOverlayElement, &Self::boxTemplate, &Self::caseA, &Self::caseB>;
};

}  // namespace lumaro
