#pragma once
#include "game/devtools/qa/overlay/QAOverlayElement.h"
#include "game/services/ads/VideoAdPlace.h"

namespace lumaro {

class LumaroVideoAdController;
class VideoAdController;
class VideoAdShowHelper;
namespace logic {
class AdTotaliserSystem;
class BonusCardsSystem;
class IVexorTime;
class ShopSystem;
class UserDebugData;
class UserVideoAds;
}  // namespace logic

// Shows for each place that offers ads whether an ad can be shown there now, and the reason if it cannot.
class QAOverlayVideoAdsUnlockRequirements final : public QAOverlayElement {
 public:
  struct Verdict {
    bool canShow = false;
    std::string whyNot{}, info{};
  };
  // Judges the daily gems: first they are free, then they need one ad a day. `elapsed` is the time since the last
  // purchase.
  static Verdict JudgeDailyGems(TimeSpan elapsed, TimeSpan cooldown, int timesPurchased, bool isAdAllowed);

 protected:
  void Build(PanelRows rows) override;
  void Refresh() override;  // creates all rows again

 private:
  void InstantiateRequirementsElement(std::string_view name, VideoAdInProgressType place, const Verdict& verdict,
                                      std::optional<bool> featureFlag = {});
  void AddGeneral();
  Verdict DailyGems() const;
  Verdict BonusCards() const;
  void SetupLeaderboardEventElements();
  void SetupTotaliserEventElements();

  Inject<LumaroVideoAdController> lumaroAdController;
  Inject<VideoAdController> videoAdController;
  Inject<VideoAdShowHelper> videoAdShowHelper;
  Inject<logic::AdTotaliserSystem> adTotaliser;
  Inject<logic::BonusCardsSystem> bonusCards;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::HardGates> hardGates;
  Inject<logic::IVexorTime> vexorTime;
  Inject<logic::Requirements> requirements;
  Inject<logic::ShopSystem> shopSystem;
  Inject<logic::UserDebugData> userDebugData;
  Inject<logic::UserLiveOpsEvents> userLiveOpsEvents;
  Inject<logic::UserVideoAds> userVideoAds;

  std::optional<PanelRows> list;

 public:
  using Authored = Fields<QAOverlayElement>;
};

}  // namespace lumaro
