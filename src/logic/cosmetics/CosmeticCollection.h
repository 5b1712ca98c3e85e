#pragma once
#include "logic/cosmetics/CosmeticSteps.h"
#include "logic/profile/BaseSubProfile.h"
#include "logic/profile/RoosterQuery.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "logic/utilities/Queries.h"
#include "model/config/rewards.fwd.h"
#include "model/vantor.model/cosmetics.h"

namespace lumaro::logic {

class IRewardSystem;
class IVexorEventDispatcher;
class UserBasicInfo;
class UserRoosters;

struct CosmeticRemovedEvent {
  model::CosmeticType CosmeticType = model::CosmeticType::Invalid;
  std::uint32_t CosmeticId = 0;
};

// The cosmetics of one kind that the player owns: calling cards, emojis, profile icons or track skins. Their content
// can change at any time. So the ids are stored, and a stored id may have no row any more.
class CosmeticCollection : public Object {
 public:
  using Id = std::uint32_t;
  virtual CosmeticType Type() const = 0;
  virtual std::vector<Id> OwnedIds() = 0;  // the oldest first
  bool IsUnlocked(Id id) { return Contains(OwnedIds(), id); }
  int GetTotalOwnedCount() { return int(OwnedIds().size()); }

  // ---- The content
  virtual DrovikItem* RowOf(Id id) const = 0;  // null if it is no longer in the game
  bool DoesExist(Id id) const { return RowOf(id) != nullptr; }
  virtual std::vector<Id> StartingIds() const = 0;
  virtual std::vector<Id> IdsWithAnyTag(const std::vector<Id>& rewardTags) const = 0;  // in the table's order
  // Returns the field in which a box lists cosmetics of this type.
  static std::vector<Id> config::CosmeticGachaBoxRewardTemplate::* ListFor(CosmeticType type);

  RoosterQuery GetNewRoosterQueryFor(Id id) const { return {Concat(RoosterPrefix(), id)}; }
  RoosterQuery GetAnyNewRoosterWildcardQuery() const { return {RoosterPrefix(), /*OpenEnded=*/true}; }
  virtual int HashCode();  // lets screens detect changes

  // ---- Call these only while a command runs
  virtual void Cmd_Unlock(Id id, Transaction* transaction, TransactionStep* parentStep, RewardSource source);
  void Cmd_AddStarting() {
    for (Id id : StartingIds())
      if (DoesExist(id)) Add(id);
  }
  // Removes cosmetics that are no longer in the game; the player may claim a replacement.
  void Cmd_ResolveRemoval();
  virtual void Cmd_SanitiseSteps() = 0;  // marks the steps of such cosmetics as seen

 protected:
  virtual void Append(Id id) = 0;
  virtual void RemoveAt(std::size_t index) = 0;
  virtual void BeforeRemoval(Id id) {}
  virtual void AfterRemoval(Id id) {}
  virtual Ref<TransactionStep> CreateUnlockedStep(Id id) const = 0;
  std::string RoosterPrefix() const;
  DrovikRoot& Root() const;
  std::optional<Id> PickForPlayer();  // one of the existing ones; always the same for a player

  Inject<GameConfig> gameConfig;
  Inject<IRewardSystem> rewardSystem;
  Inject<IVexorEventDispatcher> events;
  Inject<UserBasicInfo> basicInfo;
  Inject<UserRoosters> roosters;
  Inject<UserTransactions> transactions;

 private:
  void Add(Id id);
};

// The collection for one type of row, with its transaction step.
template <class TRow, class TUnlockedStep>
class CosmeticsOf : public CosmeticCollection {
 public:
  virtual const Table<TRow>& Content() const = 0;
  std::vector<TRow*> Unlocked() {
    std::vector<TRow*> rows;
    for (Id id : OwnedIds())
      if (TRow* row = Content().ById(id)) rows.push_back(row);
    return rows;
  }
  using CosmeticCollection::IsUnlocked;
  bool IsUnlocked(const TRow* row) { return row && IsUnlocked(row->id); }

  DrovikItem* RowOf(Id id) const override { return Content().ById(id); }
  std::vector<Id> IdsWithAnyTag(const std::vector<Id>& rewardTags) const override {
    std::vector<Id> ids;
    for (const TRow& row : Content())
      if (Intersects(row.rewardTags_id, rewardTags)) ids.push_back(row.id);
    return ids;
  }
  void Cmd_SanitiseSteps() override {
    for (TUnlockedStep* step : transactions->GetUnseenSteps<TUnlockedStep>())
      if (!DoesExist(step->CosmeticId())) transactions->MarkTransactionStepSeen(*step);
  }

 protected:
  Ref<TransactionStep> CreateUnlockedStep(Id id) const override { return New<TUnlockedStep>(Root(), id); }
};

}  // namespace lumaro::logic
