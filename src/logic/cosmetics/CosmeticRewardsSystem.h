#pragma once
#include "logic/analytics/AuditHelpers.h"
#include "logic/cosmetics/UserCosmetics.h"
#include "logic/platform/VexorResult.h"

namespace lumaro::logic {

class UserRandoms;

struct CosmeticRemovalCompensationEvent {
  std::uint32_t RemovedCosmeticId = 0;
  CosmeticType RemovedCosmeticType = CosmeticType::Invalid;
  Ptr<config::CosmeticGachaBoxRewardTemplate> CompensationCosmeticGachaBox;
  logic::BalanceChanges BalanceChanges;
};

// Boxes of cosmetics: one comes out, of those that the player lacks.
class CosmeticRewardsSystem final : public Object {
 public:
  using Box = config::CosmeticGachaBoxRewardTemplate;
  enum class CosmeticBoxType { MixedMerch = 0, TrackSkin = 1, Emote = 2, Banner = 3, Avatar = 4 };

  CosmeticCollection& CollectionOf(CosmeticType type);
  bool HasContentToBeRewarded(const Box& box) { return !FindEligible(box).empty(); }
  CosmeticBoxType GetCosmeticBoxType(const Box& box);  // how it is shown
  void Cmd_UnlockCosmetic(const Box& box, Transaction* transaction, TransactionStep* parentStep, RewardSource source);

  // Others of the same kind, in place of one that the player has already; none when there are none.
  Ptr<Box> TryCreateReplacementBox(CosmeticType type, std::uint32_t excluded = 0);
  // For one that has left the game.
  VexorResult Cmd_ClaimCosmeticRemovalReward(std::uint32_t cosmeticId, CosmeticType cosmeticType);

 private:
  struct Cosmetic {
    CosmeticType type = CosmeticType::Invalid;
    std::uint32_t id = 0;
    bool operator==(const Cosmetic&) const = default;
  };
  std::vector<Cosmetic> FindEligible(const Box& box);

  Inject<GameConfig> gameConfig;
  Inject<IRewardSystem> rewardSystem;
  Inject<IVexorEventDispatcher> events;
  Inject<UserCallingCards> callingCards;
  Inject<UserEmojis> emojis;
  Inject<UserProfileIcons> profileIcons;
  Inject<UserRandoms> randoms;
  Inject<UserTrackSkins> trackSkins;
};

}  // namespace lumaro::logic
