#include "logic/testing/Shortcuts.h"

#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/DeluxeBeatmaps.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/seasons/UserSeasons.h"
#include "model/config/game.h"
#include "model/config/shop.h"
#include "model/vantor.commands/cheats.h"

namespace lumaro::logic {

void WinNearlyEverything(VexorLegacyClient& client, std::size_t songsLeft, int stars) {
  using enum commands::CheatType;
  const auto cheat = [&](commands::CheatType type, std::uint32_t id, int amount) {
    auto audit = New<commands::Cheat_VexorAudit>(*client.Settings().Root);
    audit->cheat = type;
    audit->longvalue1 = id;
    audit->value1 = amount;
    client.Execute(audit);
  };
  DiContainer& rules = *client.Context().DiContainer();
  const auto& currencies = *rules.Resolve<GameConfig>()->CommonCurrencies;
  cheat(Currency, currencies.StarsCurrency_id, stars);
  cheat(Currency, currencies.HardCurrency_id, 1'000);
  auto songs = rules.Resolve<CampaignSongsSystem>()->GetUnownedBeatmapsInUserCampaign();
  auto& deluxe = *rules.Resolve<DeluxeBeatmaps>();
  std::erase_if(songs, [&](const auto* song) { return deluxe.IsValidDeluxeBeatmap(song); });
  for (std::size_t i = songsLeft; i < songs.size(); ++i) cheat(UnlockSong, songs[i]->id, 0);
  constexpr int kSongsPerBox = 8;
  for (int song = 0; song < 3 * kSongsPerBox; ++song) cheat(Currency, currencies.SoftCurrency_id, 100);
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
