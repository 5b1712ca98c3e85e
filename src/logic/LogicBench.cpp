#include <benchmark/benchmark.h>

#include "core/storage/Files.h"
#include "data/ProtoInput.h"
#include "data/ProtoOutput.h"
#include "logic/liveevents/LiveOpsEventSchedules.h"
#include "logic/testing/ManySongs.h"
#include "logic/testing/ShippedGame.h"
#include "logic/testing/SmallGame.h"

namespace lumaro::logic {

namespace {

// Encodes the profile as a phone does at every save, but does not write it, because the speed of the disk is not
// measured.
class SaveInMemory final : public Object, public ICustomProfileSaveLoadable {
 public:
  explicit SaveInMemory(Ptr<DrovikItem> profile) : profile(std::move(profile)) {}
  void Load(Callback<Ptr<DrovikItem>> loadedCallback) override { loadedCallback(profile); }
  void Save(DrovikItem& saved) override { benchmark::DoNotOptimize(ToBytes(saved).data()); }

 private:
  Ptr<DrovikItem> profile;
};

class Offline final : public Object, public IVexorServerHook {
 public:
  void OnLocalExecutionFailure(const VexorResult& result) override { throw Error(result.ErrorMessage); }
  void ExecuteStartSessionCommand(Ptr<StartSessionRequest>, Callback<Ptr<DrovikItem>>) override {}
  void ExecuteAuditCommand(Ptr<ExecuteVexorAuditReq>) override {}
  void ExecuteRpcCommand(Ptr<ExecuteVexorRpcReq>, Callback<Ptr<ExecuteVexorRpcResp>>) override {}
};

// Starts the next session of a player, a minute after the last.
template <class Game>
Ref<VexorLegacyClient> StartSession(const Ref<Game>& game, FixedClock& clock, Ptr<MyProfileTO> profile) {
  clock.Add(TimeSpan::FromMilliseconds(60'000));
  auto client = New<VexorLegacyClient>(
      VexorClientSettings{
          .GameSetup = game,
          .Root = &game->root,
          .ExternalDiBindingsRegistra = game->external,
          .CustomLocalSave = New<SaveInMemory>(profile)},
      MyProfileTO::info, New<Offline>());
  client->StartSession(game->NewSession());
  return client;
}

class Phone {
 public:
  explicit Phone(int songs) {
    game->AddRecordBoxes();
    game->AddSeason();
    for (config::VenueTemplate& venue : game->config->Venues) venue.numCampaignSongs = songs;
    for (int id = int(game->songs->Beatmaps.size()) + 1; id <= songs; ++id) {
      auto song = DeepCopy(game->songs->Beatmaps[1]);
      song->id = std::uint32_t(id);
      game->songs->Beatmaps.Add(song);
    }
  }

  // Returns the profile of a player who has played most songs and has not seen any of the rewards.
  Ptr<MyProfileTO> CollectorsProfile() {
    auto profile = game->NewProfile();
    profile->version = 36;
    profile->beatmaps->beatmaps.Clear();
    profile->transactions = New<model::PlayerTransactionsTO>(game->root);
    for (const config::BeatmapTemplate& song : game->songs->Beatmaps) {
      if (song.id % 10 == 0) continue;
      auto owned = New<model::BeatmapTO>(game->root);
      owned->template_id = song.id;
      owned->PlayedCount = 20;
      owned->HighestGrade_id = 3;
      owned->HighestScore = New<config::BeatmapScore>(game->root);
      owned->HighestScore->absoluteScore = 900;
      owned->HighestScore->normalizedScore = 0.9;
      profile->beatmaps->beatmaps.Add(owned);
      if (profile->transactions->unseenTransactions.size() >= 100) continue;
      auto transaction = New<model::TransactionTO>(game->root);
      auto step = New<model::CurrencyTransactionStepTO>(game->root);
      step->currency_id = 1;
      transaction->uid = ++profile->transactions->lastUid;
      step->uid = ++profile->transactions->lastUid;
      transaction->steps.Add(step);
      profile->transactions->unseenTransactions.Add(transaction);
    }
    return profile;
  }

  Ref<VexorLegacyClient> SwitchOn(Ptr<MyProfileTO> profile) { return StartSession(game, *clock, profile); }

  Ref<FixedClock> clock = New<FixedClock>(DateTime::FromUnixMilliseconds(1'700'000'000'000));
  Ref<SmallGame> game = New<SmallGame>(clock);
};

// The limit is 0.3 ms for a song's start, its end with grade and rewards, and both saves.
void CommandsOfOneSong(benchmark::State& state) {
  Phone phone(1'000);
  Ref<VexorLegacyClient> client = phone.SwitchOn(phone.CollectorsProfile());
  int score = 0;
  for (auto _ : state) {
    client->Execute(Start(*phone.game, 1, "play"));
    client->Execute(End(*phone.game, 1, score++ % 1000));
    FreeReleased();
  }
}
BENCHMARK(CommandsOfOneSong)->Unit(benchmark::kMicrosecond);

// The limit is 10 ms.
void SessionStartOfACollector(benchmark::State& state) {
  Phone phone(1'000);
  Ptr<MyProfileTO> stored = phone.CollectorsProfile();
  for (auto _ : state) {
    phone.SwitchOn(DeepCopy(*stored));
    FreeReleased();
  }
}
BENCHMARK(SessionStartOfACollector)->Unit(benchmark::kMillisecond);

// The shipped game with more songs, and a player who owns four of five of them. The limit is 50 ms with 5,000 songs.
void SessionStartWithManySongs(benchmark::State& state) {
  const auto songs = static_cast<std::size_t>(state.range(0));
  const auto clock = New<FixedClock>(DateTime::FromUnixMilliseconds(1'800'000'000'000));
  const auto game = New<ShippedGame>(clock);
  auto& catalogue = *game->root.GetDb<SongConfig>();
  CopySongs(catalogue, catalogue.Songs.size(), songs - catalogue.Songs.size());
  const auto profile = New<MyProfileTO>(game->root);
  StartSession(game, *clock, profile);
  OwnSongs(*profile, catalogue, songs * 4 / 5);
  StartSession(game, *clock, profile);  // gives the stars and venues of these songs
  for (auto _ : state) {
    state.PauseTiming();
    const auto loaded = DeepCopy(*profile);
    state.ResumeTiming();
    StartSession(game, *clock, loaded);
    FreeReleased();
  }
}
BENCHMARK(SessionStartWithManySongs)->Arg(20)->Arg(5'000)->Unit(benchmark::kMillisecond);

// The limit is 20 ms. Reads ten years of events from their database and finds today's.
void EventCalendarOfASessionsStart(benchmark::State& state) {
  Phone phone(10);
  auto& calendar = *phone.game->root.GetDb<liveopseventconfig::LiveOpsEventConfig>();
  for (std::uint32_t id = 100; id < 900; ++id) {
    auto contest = New<liveopseventconfig::LiveOpsLeaderboardEventTemplate>(phone.game->root);
    contest->id = id;
    contest->set_startTime(phone.clock->Now() + TimeSpan::FromHours(24 * 7 * (int(id) - 500)));
    contest->set_endTime(contest->startTime() + TimeSpan::FromHours(24 * 6));
    for (int day = 0; day < 6; ++day) {
      auto segment = New<liveopseventconfig::LiveOpsLeaderboardEventSegement>(phone.game->root);
      for (std::uint32_t song : {1, 2}) {
        auto beatmapSet = New<liveopseventconfig::LiveOpsLeaderboardEventBeatmapSet>(phone.game->root);
        beatmapSet->beatmap_id = song;
        segment->beatmaps.Add(beatmapSet);
      }
      contest->segments.Add(segment);
    }
    calendar.LiveOpsEvents.Add(contest);
  }
  const Bytes stored = ToBytes(calendar);
  Ref<VexorContext> context = phone.game->NewContext(phone.CollectorsProfile());
  DrovikRoot read;
  for (auto _ : state) {
    benchmark::DoNotOptimize(FromBytes<liveopseventconfig::LiveOpsEventConfig>(stored, read).get());
    read.Unregister(liveopseventconfig::LiveOpsEventConfig::info);
    benchmark::DoNotOptimize(
        context->DiContainer()->Resolve<LiveOpsEventSchedules>()->CalculateGamesAtTime(phone.clock->Now()).size());
    FreeReleased();
  }
}
BENCHMARK(EventCalendarOfASessionsStart)->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace lumaro::logic
