#pragma once
#include "game/app/IDiUpdater.h"
#include "logic/RuleRecords.h"
#include "model/config/game.fwd.h"

namespace lumaro::logic {
class ShopSubSystems;
class ShopSystem;
class UserActiveRhythmGame;
class VantorTime;
class VexorLegacyClient;
}  // namespace lumaro::logic

namespace lumaro {

// Updates the shop's items at the start of a session, and whenever an item starts or ends. Never during a song.
class ShopSystemUpdater final : public Object, public IUpdatableBehaviour {
 public:
  void MarkDirtyToCheckRefresh() { isDirtyCheckRefresh = true; }
  void UpdateSubSystemsIfRequired();  // call it before showing offers
  void Update() override;
  void OnInjected() override { updater->AddUpdatable(this); }

 private:
  Inject<IDiUpdater> updater;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::ShopSubSystems> shopSubSystems;
  Inject<logic::ShopSystem> shopSystem;
  Inject<logic::UserActiveRhythmGame> userActiveRhythmGame;
  Inject<logic::VantorTime> time;
  Inject<logic::VexorLegacyClient> client;
  bool isDirtyCheckRefresh = true;
};

}  // namespace lumaro
