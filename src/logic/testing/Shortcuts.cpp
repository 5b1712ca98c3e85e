#include "logic/testing/Shortcuts.h"

#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/DeluxeBeatmaps.h"
#include "logic/cosmetics/CosmeticRewardsSystem.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/seasons/UserSeasons.h"
#include "model/config/game.h"
#include "model/config/onboarding.h"
#include "model/config/shop.h"
#include "model/vantor.commands/profile.h"

namespace lumaro::logic {

void Cheat(VexorLegacyClient& client, commands::CheatType type, std::int64_t id, int amount) {
  auto audit = New<commands::Cheat_VexorAudit>(*client.Settings().Root);
  audit->cheat = type;
  audit->longvalue1 = id;
  audit->value1 = amount;
  client.Execute(audit);
}

void FinishTutorial(VexorLegacyClient& client) {
  auto audit = New<commands::SetFtueFlag_VexorAudit>(*client.Settings().Root);
  for (config::FtueFlag& flag : client.Context().DiContainer()->Resolve<GameConfig>()->FtueFlags)
    if (flag.idLabel == "knows_notes") audit->set_Flag(&flag);
  audit->Value = true;
  client.Execute(audit);
}

void FillSlots(VexorLegacyClient& client) {
  constexpr int kSlots = 3, kSongsPerBox = 8, kCoinsPerSong = 100;
  const auto& currencies = *client.Context().DiContainer()->Resolve<GameConfig>()->CommonCurrencies;
  for (int song = 0; song < kSlots * kSongsPerBox; ++song)
    Cheat(client, commands::CheatType::Currency, currencies.SoftCurrency_id, kCoinsPerSong);
}

void WinNearlyEverything(VexorLegacyClient& client, std::size_t songsLeft, int stars) {
  using enum commands::CheatType;
  DiContainer& rules = *client.Context().DiContainer();
  const auto& currencies = *rules.Resolve<GameConfig>()->CommonCurrencies;
  Cheat(client, Currency, currencies.StarsCurrency_id, stars);
  Cheat(client, Currency, currencies.HardCurrency_id, 1'000);
  auto songs = rules.Resolve<CampaignSongsSystem>()->GetUnownedBeatmapsInUserCampaign();
  auto& deluxe = *rules.Resolve<DeluxeBeatmaps>();
  std::erase_if(songs, [&](const auto* song) { return deluxe.IsValidDeluxeBeatmap(song); });
  for (std::size_t i = songsLeft; i < songs.size(); ++i) Cheat(client, UnlockSong, songs[i]->id, 0);
  FillSlots(client);
}

void ReachTopOfSeason(VexorLegacyClient& client, std::size_t cosmeticsLeft) {
  using enum commands::CheatType;
  constexpr int kMoreThanAllLevelsNeed = 1'000'000;
  DiContainer& rules = *client.Context().DiContainer();
  auto& cosmetics = *rules.Resolve<CosmeticRewardsSystem>();
  const auto win = [&](commands::CheatType cheat, const auto& items) {
    for (const auto* item : items)
      if (cosmeticsLeft > 0) --cosmeticsLeft;
      else Cheat(client, cheat, item->id, 0);
  };
  win(UnlockEmoji, cosmetics.GetUnownedFallbackEmojis());
  win(UnlockProfileIcon, cosmetics.GetUnownedFallbackProfileIcons());
  win(UnlockCallingCard, cosmetics.GetUnownedFallbackCallingCards());
  win(UnlockTrackSkin, cosmetics.GetUnownedFallbackTrackSkins());
  if (const auto* points = rules.Resolve<UserSeasons>()->SeasonPointsCurrency())
    Cheat(client, Currency, points->id, kMoreThanAllLevelsNeed);
}

std::vector<DateTime> NextEnds(DiContainer& rules, DateTime now) {
  std::vector<DateTime> ends = {now.StartOfDay() + TimeSpan::FromHours(24)};
  for (const auto& event : rules.Resolve<UserLiveOpsEvents>()->ActiveEvents()) ends.push_back(event->EventEndTime());
  auto& seasons = *rules.Resolve<UserSeasons>();
  if (seasons.ActiveSeason()) ends.push_back(now + seasons.ActiveSeasonTimeLeft());
  std::erase_if(ends, [&](DateTime end) { return end <= now; });
  return ends;
}

}  // namespace lumaro::logic
