#pragma once
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/platform/Commands.h"
#include "logic/platform/ErrorCodes.h"
#include "model/vantor.commands/events.fwd.h"

namespace lumaro::logic {

struct TotaliserEventRewardClaimedEvent {
  Ptr<BaseLiveOpsEventTemplate> Event;
  Ref<logic::Transaction> Transaction;
  Ptr<config::BaseRewardTemplate> ReceivedReward;
  logic::BalanceChanges BalanceChanges;
  int RewardIndex = 0;
};
struct TotaliserEventRefreshBeatmapsEvent {
  Ptr<BaseLiveOpsEventTemplate> totaliserEvent;
  BalanceChanges balanceChanges;
  std::vector<config::BeatmapTemplate*> previousPlayableBeatmaps, newPlayableBeatmaps;
};
struct TotaliserEventSongSwapEvent {
  Ptr<config::BeatmapTemplate> previousSong, newSong;
  Ptr<BaseLiveOpsEventTemplate> totaliserEvent;
  BalanceChanges balanceChanges;
};

// The common part of the commands for a totaliser. The event must be running, and most commands cost gems.
template <class TAudit>
class TotaliserCommand : public AuditCommand<TAudit> {
 public:
  VexorResult Execute(const TAudit& audit) final {
    if (!audit.game())
      return VexorResult::CreateFail(ErrorCodes::NullRef, Concat("Game template is null for ", NameInErrors()));
    if constexpr (requires { audit.beatmap(); })
      if (!audit.beatmap())
        return VexorResult::CreateFail(ErrorCodes::NullRef, Concat("Beatmap is null for ", NameInErrors()));
    auto* event = events->FindTyped<LiveOpsTotaliserEvent>(audit.game());
    return event ? Execute(audit, *event)
                 : VexorResult::CreateFail(
                       ErrorCodes::TotaliserEvent_MissingEvent, "Failed to find active event " + audit.game()->idLabel);
  }

 protected:
  virtual VexorResult Execute(const TAudit& audit, LiveOpsTotaliserEvent& event) = 0;
  virtual const char* NameInErrors() const = 0;
  VexorResult Pay(int price, int code, const char* what, Transaction* transaction);
  void TrackPurchase(const LiveOpsTotaliserEvent& event, const char* item, int quantity, int price);

  Inject<IRewardSystem> rewardSystem;
  Inject<IVexorAnalytics> analytics;
  Inject<IVexorEventDispatcher> dispatcher;
  Inject<UserCurrencies> currencies;
  Inject<UserLiveOpsEvents> events;
};

class LiveOpsTotaliserEvent_BoostSongPoints_VexorAuditCmd final
    : public TotaliserCommand<commands::LiveOpsTotaliserEvent_BoostSongPoints_VexorAudit> {
  VexorResult Execute(const commands::LiveOpsTotaliserEvent_BoostSongPoints_VexorAudit& audit,
                      LiveOpsTotaliserEvent& event) override;
  const char* NameInErrors() const override { return "LiveOpsTotaliserEvent_BoostSongPoints_VexorAuditCmd"; }
};

class LiveOpsTotaliserEvent_ClaimTotaliserReward_VexorAuditCmd final
    : public TotaliserCommand<commands::LiveOpsTotaliserEvent_ClaimTotaliserReward_VexorAudit> {
  VexorResult Execute(const commands::LiveOpsTotaliserEvent_ClaimTotaliserReward_VexorAudit& audit,
                      LiveOpsTotaliserEvent& event) override;
  const char* NameInErrors() const override { return "LiveOpsTotaliserEvent_ClaimTotaliserReward_VexorAuditCmd"; }
};

class LiveOpsTotaliserEvent_RefreshBeatmaps_VexorAuditCmd final
    : public TotaliserCommand<commands::LiveOpsTotaliserEvent_RefreshBeatmaps_VexorAudit> {
  VexorResult Execute(const commands::LiveOpsTotaliserEvent_RefreshBeatmaps_VexorAudit& audit,
                      LiveOpsTotaliserEvent& event) override;
  const char* NameInErrors() const override { return "LiveOpsToaliserEvent_RefreshBeatmaps_VexorAudit"; }
  Inject<UserFtueFlags> ftueFlags;
  Inject<UserTransactions> transactions;
  Inject<VantorTime> time;
};

class LiveOpsTotaliserEvent_SwapBeatmap_VexorAuditCmd final
    : public TotaliserCommand<commands::LiveOpsTotaliserEvent_SwapBeatmap_VexorAudit> {
  VexorResult Execute(const commands::LiveOpsTotaliserEvent_SwapBeatmap_VexorAudit& audit,
                      LiveOpsTotaliserEvent& event) override;
  const char* NameInErrors() const override { return "LiveOpsTotaliserEvent_SwapBeatmap_VexorAuditCmd"; }
  Inject<UserTransactions> transactions;
};

}  // namespace lumaro::logic
