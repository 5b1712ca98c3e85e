#pragma once
#include "logic/cosmetics/CosmeticSteps.h"
#include "logic/profile/BaseSubProfile.h"
#include "logic/profile/RoosterQuery.h"
#include "logic/transactions/UserTransactions.h"
#include "logic/utilities/Queries.h"

namespace lumaro::logic {

class IRewardSystem;
class IVexorEventDispatcher;
class UserBasicInfo;
class UserRoosters;

struct CosmeticRemovedEvent {
  model::CosmeticType CosmeticType = model::CosmeticType::Invalid;
  std::uint32_t CosmeticId = 0;
};

// What the player owns of one kind of cosmetic: calling cards, emojis, profile icons or track skins. Their content is
// updated on its own, at any time, so ids are what counts, and one of them may have no row any more.
class CosmeticCollection : public Object {
 public:
  using Id = std::uint32_t;
  virtual CosmeticType Type() const = 0;
  virtual std::vector<Id> OwnedIds() = 0;  // oldest first
  bool IsUnlocked(Id id) { return Contains(OwnedIds(), id); }
  int GetTotalOwnedCount() { return int(OwnedIds().size()); }

  // ---- The content
  virtual bool DoesExist(Id id) const = 0;
  virtual std::vector<Id> StartingIds() const = 0;
  virtual std::vector<Id> IdsWithAnyTag(const std::vector<Id>& rewardTags) const = 0;  // in the table's order
  static std::vector<Id> config::CosmeticGachaBoxRewardTemplate::* ListFor(
      CosmeticType type);  // where a box names them

  RoosterQuery GetNewRoosterQueryFor(Id id) const { return {Concat(RoosterPrefix(), id)}; }
  RoosterQuery GetAnyNewRoosterWildcardQuery() const { return {RoosterPrefix(), /*OpenEnded=*/true}; }
  virtual int HashCode();  // for screens that redraw only what has changed

  // ---- Only while a command runs
  virtual void Cmd_Unlock(Id id, Transaction* transaction, TransactionStep* parentStep, RewardSource source);
  void Cmd_AddStarting() {
    for (Id id : StartingIds()) Add(id);
  }
  void Cmd_ResolveRemoval();             // drops what has left the game; the player may claim a replacement
  virtual void Cmd_SanitiseSteps() = 0;  // marks the unlock steps of such cosmetics seen

 protected:
  virtual void Append(Id id) = 0;
  virtual void RemoveAt(std::size_t index) = 0;
  virtual void BeforeRemoval(Id id) {}
  virtual void AfterRemoval(Id id) {}
  virtual Ref<TransactionStep> CreateUnlockedStep(Id id) const = 0;
  std::string RoosterPrefix() const;
  DrovikRoot& Root() const;
  std::optional<Id> PickForPlayer();  // one of those that exist; always the same for one player

  Inject<GameConfig> gameConfig;
  Inject<IRewardSystem> rewardSystem;
  Inject<IVexorEventDispatcher> events;
  Inject<UserBasicInfo> basicInfo;
  Inject<UserRoosters> roosters;
  Inject<UserTransactions> transactions;

 private:
  void Add(Id id);
};

// A collection with the row type and the unlock step of its kind.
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

  bool DoesExist(Id id) const override { return Content().ById(id) != nullptr; }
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
