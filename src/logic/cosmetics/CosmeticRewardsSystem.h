#pragma once
#include "logic/cosmetics/UserCosmetics.h"
#include "logic/platform/VexorResult.h"
#include "logic/rewards/transactions/AuditHelpers.h"
#include "model/config/rewards.fwd.h"
#include "model/vantor.model/cosmetics.h"

namespace lumaro::logic {

class UserRandoms;

struct CosmeticRemovalCompensationEvent {
  std::uint32_t RemovedCosmeticId = 0;
  CosmeticType RemovedCosmeticType = CosmeticType::Invalid;
  Ptr<config::CosmeticGachaBoxRewardTemplate> CompensationCosmeticGachaBox;
  logic::BalanceChanges BalanceChanges;
};

// Opens cosmetic boxes. It draws one of the box's cosmetics that the player does not own.
class CosmeticRewardsSystem final : public Object {
  template <class TRow, class TStep> std::vector<TRow*> RowsWithRewardTags(
      CosmeticsOf<TRow, TStep>& collection, const std::vector<std::uint32_t>& tags, bool unownedOnly) {
    std::vector<TRow*> rows;
    for (std::uint32_t id : IdsWithRewardTags(collection, tags, unownedOnly))
      rows.push_back(collection.Content().ById(id));
    return rows;
  }

 public:
  using Box = config::CosmeticGachaBoxRewardTemplate;
  enum class CosmeticBoxType { MixedMerch = 0, TrackSkin = 1, Emote = 2, Banner = 3, Avatar = 4 };

  CosmeticCollection& CollectionOf(CosmeticType type);
  int CountNew(const Box& box) { return int(FindEligible(box).size()); }  // what the box can still give
  bool HasContentToBeRewarded(const Box& box) { return CountNew(box) > 0; }
  // Adds the rows of what the box can still give, each once. Returns whether there is anything.
  bool IterateEligibleReward(const Box& box, std::vector<DrovikItem*>& outputItems);
  bool CanDraw(const Box& box, const config::BaseRewardTemplate& item);  // whether the box can give this new item
  CosmeticBoxType GetCosmeticBoxType(const Box& box);                    // determines how the box is shown
  void Cmd_UnlockCosmetic(const Box& box, Transaction* transaction, TransactionStep* parentStep, RewardSource source);

  // Returns the cosmetics with at least one of the tags, in the table's order.
  using Tags = std::vector<std::uint32_t>;
  auto GetEmojisWithRewardTags(const Tags& tags, bool unownedOnly = false) {
    return RowsWithRewardTags(*emojis, tags, unownedOnly);
  }
  auto GetCallingCardsWithRewardTags(const Tags& tags, bool unownedOnly = false) {
    return RowsWithRewardTags(*callingCards, tags, unownedOnly);
  }
  auto GetProfileIconsWithRewardTags(const Tags& tags, bool unownedOnly = false) {
    return RowsWithRewardTags(*profileIcons, tags, unownedOnly);
  }
  auto GetTrackSkinsWithRewardTags(const Tags& tags, bool unownedOnly = false) {
    return RowsWithRewardTags(*trackSkins, tags, unownedOnly);
  }
  auto GetUnownedFallbackEmojis() { return GetEmojisWithRewardTags(FallbackTags(), /*unownedOnly=*/true); }
  auto GetUnownedFallbackCallingCards() { return GetCallingCardsWithRewardTags(FallbackTags(), /*unownedOnly=*/true); }
  auto GetUnownedFallbackProfileIcons() { return GetProfileIconsWithRewardTags(FallbackTags(), /*unownedOnly=*/true); }
  auto GetUnownedFallbackTrackSkins() { return GetTrackSkinsWithRewardTags(FallbackTags(), /*unownedOnly=*/true); }
  static std::string ToRewardString(const DrovikItem* item);  // for logs

  // Returns a box with the fallback cosmetics of one kind that the player does not own. It may be empty.
  Ptr<Box> TryCreateReplacementCosmeticGachaBox(CosmeticType type, std::uint32_t excluded = 0);
  // Cosmetics that are no longer in the content leave the player's collections.
  void Cmd_ResolveCosmeticsRemoved();
  // Compensates the player for a removed cosmetic.
  VexorResult Cmd_ClaimCosmeticRemovalReward(std::uint32_t cosmeticId, CosmeticType cosmeticType);

 private:
  struct Cosmetic {
    CosmeticType type = CosmeticType::Invalid;
    std::uint32_t id = 0;
    bool operator==(const Cosmetic&) const = default;
  };
  std::vector<Cosmetic> FindEligible(const Box& box);
  std::vector<std::uint32_t> IdsWithRewardTags(
      CosmeticCollection& collection, const Tags& tags, bool unownedOnly) const;
  Tags FallbackTags() const;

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
