#include "logic/testing/Books.h"

#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/boxes/UserCampaignGachaBoxSlots.h"
#include "logic/campaign/venues/UserStarMilestones.h"
#include "logic/cosmetics/CosmeticRewardsSystem.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/profile/UserPurchasingV2.h"
#include "logic/rewards/transactions/NoticeSteps.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "logic/seasons/SeasonCmds.h"
#include "logic/seasons/UserSeasons.h"
#include "logic/utilities/Queries.h"
#include "logic/utilities/SavedPlaces.h"
#include "model/config/events.h"
#include "model/vantor.model/ads.h"
#include "model/vantor.model/boxes.h"
#include "model/vantor.model/deeplinks.h"
#include "model/vantor.model/rewards.h"
#include "model/vantor.model/songs.h"

namespace lumaro::logic {

// Without the season's pass, the player loses all points above the last regular level.
static constexpr const char* kTopOfSeason = "offer of the pass, to go on";

static constexpr std::string_view kSessionStart = "session's start";
// The start of a session gives those that the player has missed, without telling.
static constexpr std::string_view kRewardOfStarRoad = "reward of star road ";

struct Use {
  std::string_view kind, command;
  bool operator==(const Use&) const = default;
};

// What the commands take from the player besides money: one thing of each kind. For these, they must give something.
static constexpr Use kExchanges[] = {
    {"box", "OpenCampaignGachaBox"},
    {"box", "SkipOpeningOfCampaignGachaBox"},
    {"box", "PayToForceOpenCampaignGachaBox"},
    {"coins", "OpenCampaignGachaBox"},
    {"coins", "SkipOpeningOfCampaignGachaBox"},
    {"coins", "PayToForceOpenCampaignGachaBox"},
    {"choice", "ChooseBeatmapOption"},
    {"choice", "ClaimCards"},
    {"reward", "Season_ClaimLevel"},
    {"reward", "LiveOpsTotaliserEvent_ClaimTotaliserReward"},
    {"reward", "ClaimStarMilestone"},
    {"reward", "LiveOpsEvent_Start"},  // gives those of another event, which loses its points
    {"present", "LiveOpsDeeplinkCollectRewards"},
    {"ads", "WatchAdTotaliserAd"},
    {"ads", kSessionStart},  // the last one counts late if the system has interrupted it
};
static constexpr Use kUses[] = {
    {"payment", kSessionStart},  // too old to arrive
    {"payment", "CompleteIAPPurchase"},
    {"payment", "ClearIAPPurchase"},
    {"money", "LiveOpsTotaliserEvent_BoostSongPoints"},  // its transaction does not name the price
    {"money", "AnswerQuestionnaire"},                    // uses one of the changes that the dialog counts
    {"attempts", "RhythmGameStarted"},
    {"attempts", "RhythmGameEnded"},
    {"attempts", "EndShowdown"},
    {"pass", "Season_UpdateSeason"},
    {"points", "LiveOpsEvent_Start"},
    {"points", "Season_UpdateSeason"},
};

static bool IsIn(std::span<const Use> uses, const Use& use) { return std::ranges::find(uses, use) != uses.end(); }

static std::string_view KindOf(std::string_view thing) { return thing.substr(0, thing.find(' ')); }
static bool IsNotOwned(std::string_view kind) {
  return kind == "offer" || kind == "reserved" || kind == "name" || kind == "listed" || kind == "claimed";
}
static int AmountOf(const Books::Page& page, const std::string& thing) {
  const auto found = page.find(thing);
  return found == page.end() ? 0 : found->second;
}

// Points of events and seasons have a kind of their own, because they only count towards rewards.
static std::string NameOf(const config::CurrencyDefinition& currency) {
  const auto& config = *currency.Root().GetDb<GameConfig>();
  const bool isPoints =
      (config.SeasonSettings && config.SeasonSettings->pointsCurrency() == &currency) ||
      (config.LiveOpsTotaliserEventSettings && config.LiveOpsTotaliserEventSettings->pointsCurrency() == &currency);
  return Concat(isPoints ? "points " : "money ", currency.idLabel);
}

// Some transactions are only found in the profile, because they raise no event.
void Books::AddStoredTransactions(const VexorContext& rules) {
  const auto& stored = rules.DiContainer()->Resolve<UserTransactions>()->UnSeenTransactions();
  for (const Ref<Transaction>& transaction : stored)
    if (transaction->TransactionTo->uid > lastTransaction && !Contains(transactions, transaction)) Add(transaction);
  lastTransaction = rules.DiContainer()->Resolve<MyProfileTO>()->transactions->lastUid;
}

void Books::SumUp() {
  told.clear();
  mostGains = allGains = 0;
  for (const Ref<Transaction>& transaction : std::exchange(transactions, {})) {
    int gains = 0;
    for (const Ref<TransactionStep>& step : transaction->RawSteps()) {
      // The row that a step of an earlier session names can be gone.
      const auto* money = dynamic_cast<const CurrencyTransactionStep*>(step.get());
      if (money && money->Currency()) told[NameOf(*money->Currency())] += money->AmountGained();
      if (const auto* song = dynamic_cast<const SongAddedTransactionStep*>(step.get()); song && song->Beatmap())
        ++told[Concat("song ", song->Beatmap()->id)];
      if (const auto* coins = dynamic_cast<const CampaignGachaBoxSlotTransactionStep*>(step.get());
          coins && coins->SlotTemplate())
        told[Concat("coins in slot ", coins->SlotTemplate()->id)] += coins->AmountGained();
      const bool isPrice = money && money->AmountGained() < 0;
      const bool isPackage =
          AnyOf(transaction->RawSteps(), [&](const auto& other) { return other->ParentStep == step; });
      const auto* pass = dynamic_cast<const SeasonPremiumPassUnlockTransactionStep*>(step.get());
      const bool isUselessPass = pass && (!pass->SeasonTemplate() || last.contains("pass"));
      const bool isNotice = dynamic_cast<const PlayerNameChangeTransactionStep*>(step.get());
      gains += !isPrice && !isPackage && !isUselessPass && !isNotice;
    }
    mostGains = std::max(mostGains, gains);
    allGains += gains;
  }
}

std::string Books::StartSession(const VexorContext& rules) { return Compare(rules, kSessionStart); }

std::string Books::EndCommand(const VexorContext& rules, const DrovikItem& command) {
  const std::string_view name = command.Type().ShortName();
  return Compare(rules, name.substr(0, name.rfind("_Vexor")));
}

std::string Books::Compare(const VexorContext& rules, std::string_view command) {
  AddStoredTransactions(rules);
  SumUp();
  Page now = Read(rules);
  const bool isCheat = command == "Cheat";
  std::string fault;
  if (std::exchange(contentChanges, false)) fault = FindLossesOfKinds(now);
  else if (!last.empty() && !isCheat) fault = FindLosses(now, command) + FindBrokenPromise(now, command);
  last = std::move(now);
  return fault.empty() ? fault : Concat(command, ":", fault);
}

std::string Books::FindLosses(const Page& now, std::string_view command) const {
  Page changes = now;
  for (const Page* known : {&last, &told})
    for (const auto& [thing, amount] : *known) changes[thing] -= amount;
  std::string losses;
  std::set<std::string_view> used;
  const bool isRicher = std::ranges::any_of(changes, [](const auto& change) { return change.second > 0; });
  for (const auto& [thing, change] : changes) {
    const std::string_view kind = KindOf(thing);
    const bool isSessionStart = command == kSessionStart;
    const bool isTold = kind == "money" || kind == "points" || kind == "song" || kind == "coins";
    const bool isNotOwned = IsNotOwned(kind) || kind == "withdrawn";
    if (change == 0 || (change > 0 && (!isTold || isSessionStart)) || isNotOwned) continue;
    if (kind == "points" && now.contains(kTopOfSeason)) continue;
    const Use use{kind, command};
    const bool isUse = IsIn(kUses, use) || (IsIn(kExchanges, use) && mostGains > 0);
    if (change < 0 && isUse && (used.insert(kind).second || isSessionStart)) continue;
    if (change < 0 && isSessionStart && thing.starts_with(kRewardOfStarRoad) && isRicher) continue;
    // Cards become a song. With the last song, they and boxes that wait for a choice become something else.
    if ((kind == "cards" || kind == "choice") && mostGains > 0) continue;
    losses += Concat(" ", change > 0 ? "+" : "", change, " ", thing, ";");
  }
  const bool isClaim = command == "Season_ClaimLevel" || command == "LiveOpsTotaliserEvent_ClaimTotaliserReward";
  return isClaim && losses.empty() && !used.contains("reward") ? " leaves the reward to be claimed again;" : losses;
}

// The things of one kind can become others. What is lost beyond that has to bring as many other things. A withdrawn
// song stays in the profile, because it may return. But it takes its stars along, and with them what they had reached.
// In a contest with that song, the player may join again.
std::string Books::FindLossesOfKinds(const Page& now) const {
  const bool losesSong = std::ranges::any_of(
      now, [&](const auto& entry) { return KindOf(entry.first) == "withdrawn" && !last.contains(entry.first); });
  std::map<std::string, int> changes;
  for (const auto& [page, sign] : {std::pair(&last, -1), std::pair(&now, 1)}) {
    for (const auto& [thing, amount] : *page) {
      const std::string_view kind = KindOf(thing);
      if (IsNotOwned(kind)) continue;
      const bool isOfSong = thing == "money stars" || thing.starts_with(kRewardOfStarRoad) || kind == "attempts";
      if (losesSong && isOfSong) continue;
      changes[kind == "money" ? thing : std::string(kind == "withdrawn" ? "song" : kind)] += sign * amount;
    }
  }
  int gains = allGains;
  for (const auto& [kind, change] : changes) gains += std::max(change, 0);
  std::string losses;
  for (const auto& [kind, change] : changes) {
    if (change >= 0) continue;
    const int lost = kind == "cards" ? 1 : -change;  // the cards of a case become one other thing
    if (lost > gains) losses += Concat(" ", change, " ", kind, ", with the new content;");
    gains = std::max(0, gains - lost);
  }
  return losses + FindOtherClaims(now);
}

// What the player has claimed in a season or an event stays claimed, wherever its reward is now. Only a new reward can
// take the place of another one.
std::string Books::FindOtherClaims(const Page& now) const {
  Page both = last;
  both.insert(now.begin(), now.end());
  std::string faults;
  for (const auto& [thing, amount] : both) {
    if (KindOf(thing) != "listed") continue;
    const std::string reward = thing.substr(thing.find(' ')), claimed = "claimed" + reward;
    const int change = AmountOf(now, claimed) - AmountOf(last, claimed);
    const int listed = AmountOf(now, thing) - AmountOf(last, thing);
    if (change < std::min(0, listed)) faults += Concat(" pays reward", reward, " again, with the new content;");
    if (change > std::max(0, listed)) faults += Concat(" never pays reward", reward, ", with the new content;");
  }
  return faults;
}

std::string Books::FindBrokenPromise(const Page& now, std::string_view command) const {
  const bool isPayment = command == "CompleteIAPPurchase";
  for (const auto& [thing, amount] : told)
    if (const std::string reserved = "reserved " + thing; last.contains(reserved) && now.contains(reserved))
      return Concat(" gives ", thing, ", which is still being paid for;");
  for (const auto& [thing, promised] : last)
    if (isPayment && KindOf(thing) == "payment" && !now.contains(thing) && mostGains != promised)
      return Concat(" brings ", mostGains, " of ", promised, " things;");

  const bool isPaid = std::ranges::any_of(told, [](const auto& change) { return change.second < 0; });
  const auto isSame = [](const auto& before, const auto& after) {
    return before == after || (KindOf(before.first) == "money" && before.first == after.first);
  };
  const bool continuesSong = command == "ContinueRhythmGame";
  const bool isInVain = isPaid && mostGains == 0 && !continuesSong && std::ranges::equal(last, now, isSame);
  return isInVain ? " takes a price for nothing;" : "";
}

// The number of single things in a reward.
static int SizeOf(const model::BaseRewardTO& reward) {
  const auto* bundle = As<const model::LiveOpsBundleRewardTO>(&reward);
  if (!bundle) return 1;
  int size = 0;
  for (const auto& each : bundle->rewards) size += SizeOf(each);
  return size;
}

Books::Page Books::Read(const VexorContext& context) {
  DiContainer& rules = *context.DiContainer();
  const auto& profile = *rules.Resolve<MyProfileTO>();
  Page page = {{"name " + profile.name, 1}};
  for (const auto& money : profile.currencies)
    if (money.currency()) page[NameOf(*money.currency())] = money.amount;
  for (const auto& song : profile.beatmaps->beatmaps) page[Concat("song ", song.template_id)] = 1;
  for (const auto* songs : {&profile.beatmaps->removedBeatmaps, &profile.beatmaps->disabledBeatmaps})
    for (const auto& song : *songs) page[Concat("withdrawn ", song.template_id)] = 1;
  for (const auto& cards : profile.cases->cards) page[Concat("cards ", cards.caseTemplate_id)] = cards.count;
  for (const auto type :
       {CosmeticType::Emoji, CosmeticType::CallingCard, CosmeticType::ProfileIcon, CosmeticType::TrackSkin})
    for (const std::uint32_t id : rules.Resolve<CosmeticRewardsSystem>()->CollectionOf(type).OwnedIds())
      page[Concat("cosmetic ", EnumName(type), " ", id)] = 1;

  for (const auto& slot : profile.campaignGachaBoxSlots->slots) {
    page[Concat("coins in slot ", slot.template_id)] = slot.currentAmount;
    if (slot.gachaBox && slot.gachaBox->box()) page[Concat("box in slot ", slot.template_id)] = 1;
  }
  for (const auto* step : rules.Resolve<UserTransactions>()->GetUnseenSteps<GachaBoxTransactionStep>())
    if (BoxTests::PopulatedRewardHasUserInteraction(step->GachaBox())) page[Concat("choice ", step->Uid())] = 1;
  for (const auto* song : rules.Resolve<UserPurchasingV2>()->GetAllTrackedBeatmaps())
    page[Concat("reserved song ", song->id)] = 1;
  for (const auto& purchase : rules.Resolve<UserPurchasingV2>()->GetItems()) {
    int& size = page["payment " + purchase.Purchase->id];
    if (purchase.PreCalculatedRewards)
      for (const auto& reward : purchase.PreCalculatedRewards->Rewards) size += SizeOf(reward);
  }
  if (profile.adTotaliser) page["ads for a song"] = profile.adTotaliser->numberOfAdsWatchedInCurrentTotaliser;
  if (profile.deepLinkRewards)
    for (const auto& present : profile.deepLinkRewards->liveOpsPendingRewards)
      page["present " + present.rewardTemplate_id] = 1;

  auto& road = *rules.Resolve<UserStarMilestones>();
  for (const auto* milestone : road.StarMilestones())
    if (!road.VenueOf(milestone) &&
        road.GetMilestoneStatus(*milestone) == UserStarMilestones::MilestoneState::Claimable)
      page[Concat(kRewardOfStarRoad, milestone->idLabel)] = 1;
  const auto list = [&](const SavedPlaces::Rewards& rewards, const auto& claimedPlaces) {
    if (rewards.empty()) return;  // an older version has saved the game, which stored only the places
    for (const std::uint64_t reward : rewards) ++page[Concat("listed ", std::uint32_t(reward))];
    for (const auto place : claimedPlaces) ++page[Concat("claimed ", std::uint32_t(rewards.at(std::size_t(place))))];
  };
  auto& seasons = *rules.Resolve<UserSeasons>();
  list(seasons.Data().knownFreeRewards, seasons.GetClaimedListToUse(UserSeasons::RewardType::Free));
  list(seasons.Data().knownPremiumRewards, seasons.GetClaimedListToUse(UserSeasons::RewardType::Premium));
  if (seasons.PremiumPassActive()) page["pass"] = 1;
  else if (seasons.ActiveSeason() && seasons.LevelIndex() >= seasons.LastReachableLevelIndex()) page[kTopOfSeason] = 1;
  for (const auto& level : seasons.GetAllClaimableRewards())
    page[Concat(
        "reward of season ", level.LevelIndex, level.RewardType == UserSeasons::RewardType::Free ? "" : " pass")] = 1;
  for (const auto& event : rules.Resolve<UserLiveOpsEvents>()->ActiveEvents()) {
    const std::string& name = event->BaseTemplate().idLabel;
    if (const auto* contest = dynamic_cast<const LiveOpsLeaderboardEvent*>(event.get());
        contest && contest->InAnActiveLeaderboard())
      page["attempts in " + name] = contest->NumAttemptsLeft();
    if (const auto* contest = dynamic_cast<const LiveOpsLeaderboardEvent*>(event.get()))
      list(contest->Data().gachaData->knownUniqueRewards, contest->Data().gachaData->claimedUniqueRewardIndexes);
    if (const auto* totaliser = dynamic_cast<const LiveOpsTotaliserEvent*>(event.get())) {
      for (const int index : totaliser->Progress().FindIndexes(TotaliserProgress::CollectionState::Collectable))
        page[Concat("reward of ", name, " ", index)] = 1;
      const model::TotaliserTO& progress = *totaliser->Data().totaliserTO;
      list(progress.knownRewards, progress.collectedRewardIndexes);
      for (const std::uint32_t song : totaliser->Data().playableBeatmaps_id)
        page[Concat("offer of ", name, " ", song)] = 1;
    }
  }
  return page;
}

}  // namespace lumaro::logic
