#pragma once
#include "game/devtools/qa/overlay/QAOverlayElement.h"

namespace lumaro {

class ContextHolder;
class UserRoostersClient;
namespace logic {
class UserSeasons;
}  // namespace logic

// Sets the player's level in the season, and claims all rewards up to that level.
class QAOverlaySeasonElement final : public QAOverlayElement {
 protected:
  void Build(PanelRows rows) override;
  void Refresh() override { SetupLevels(); }

 private:
  void SetupLevels();
  void HandleSetLevelSelected();
  void HandleMarkLevelUpSeen();
  void HandleClaimAllSelected();

  Inject<ContextHolder> contexts;
  Inject<UserRoostersClient> userRoostersClient;
  Inject<logic::UserSeasons> seasons;

  Ref<Dropdown> levelDropdown;
  std::vector<int> Levels;  // level indexes in the order of the list

 public:
  using Authored = Fields<QAOverlayElement>;
};

}  // namespace lumaro
