#include <benchmark/benchmark.h>
#include "core/testing/CountAllocations.h"
#include "data/ProtoInput.h"
#include "engine/audio/AudioEngine.h"
#include "engine/ui/InputField.h"
#include "game/app/lifecycle/RestartEvent.h"
#include "game/config/Config.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/songcollection/SongCollectionScreen.h"
#include "game/frontend/songcollection/list/SongCollection_SongListFiller.h"
#include "game/robot/GameForTests.h"
#include "game/services/comms/CommsBootstrap.h"
#include "model/sharedlang.h"

namespace lumaro {

// Measures the home screen and the song collection in the complete game, with a thousand songs.
namespace {

constexpr int kSongs = 1000;

// Starts the game on the home screen, with a player who owns all songs.
class Menus final : public GameTest {
 public:
  using GameTest::Ask, GameTest::FindAll, GameTest::Shown, GameTest::Tap, GameTest::Wait;

  Menus() {
    SetUp();
    AddSongs();
    Ask<Signal<RestartEvent>>().Dispatch({});  // a session reads the song list when it starts
    Until([this] { return !Shown<PlaySongScreen>(); });
    Until([this] { return Shown<PlaySongScreen>() != nullptr; });
    for (int number = 0; number < kSongs; ++number) Own(Concat("song", number));
    Wait(20);
  }
  ~Menus() override {
    TearDown();
    ResetStatics();
  }

  static void Frame() { FrameLoop::Tick(1 / 60.0f); }
  // Without a window, each frame also mixes the sound, and this time would be measured. In the real game, another
  // thread mixes it.
  static void StopMixing() { audio::Suspend(); }
  static SongCollection_SongListFiller& List() { return *FindComponents<SongCollection_SongListFiller>().at(0); }

 private:
  void TestBody() override {}

  static void AddSongs() {
    static constexpr const char* kWords[] = {
        "Amber", "Birch", "Cinder", "Delta", "Ember", "Fjord", "Garden", "Harbour", "Island", "Jasmine"};
    songconfig::SongConfig& songs = Config::SongConfig();
    const Ptr<config::BeatmapTemplate> model = &songs.Beatmaps[0];
    for (int number = 0; number < kSongs; ++number) {
      const std::string label = Concat("song", number);
      const auto title = DeepCopy(*model->Song()->SongTitleLoc());
      title->id = label;
      title->translations[0].value =
          Concat(kWords[number * 7 % 10], " ", kWords[number / 10 % 10], " ", kWords[number / 100]);
      Config::LangConfig().translations.Add(title);

      const auto song = DeepCopy(*model->Song());
      const auto variant = DeepCopy(*model->BeatmapVariantReference());
      const auto beatmap = DeepCopy(model);
      song->id = variant->id = beatmap->id = 100'000 + number;
      song->idLabel = variant->idLabel = beatmap->idLabel = label;
      song->SongTitleLoc_id = label;
      song->SongMeta_id = 0;
      variant->Song_id = beatmap->Song_id = beatmap->BeatmapVariantReference_id = song->id;
      songs.Songs.Add(song);
      songs.BeatmapVariants.Add(variant);
      songs.Beatmaps.Add(beatmap);
    }
  }
};

// An idle home screen allocates no memory and sends no requests to the server.
void HomeAtRest(benchmark::State& state) {
  Menus game;
  CommsBootstrap& comms = game.Ask<CommsBootstrap>();
  int framesWithRequests = 0;
  const std::int64_t before = allocations;
  for (auto _ : state) {
    game.Frame();
    framesWithRequests += comms.GetNumberOfRequestsInQueue() > 0;
  }
  state.counters["allocations"] =
      benchmark::Counter(static_cast<double>(allocations - before), benchmark::Counter::kAvgIterations);
  state.counters["framesWithRequests"] = framesWithRequests;
}
BENCHMARK(HomeAtRest)->Iterations(3600)->Unit(benchmark::kMicrosecond);

// From the request to the first frame that shows the list. Limit: 10 ms.
void CollectionOpens(benchmark::State& state) {
  using Wish = ShowSongCollectionEvent::Style;
  Menus game;
  game.StopMixing();
  game.Tap("Tabs/Songs");
  state.counters["rows"] = static_cast<double>(game.List().Configs().size());
  for (auto _ : state) {
    state.PauseTiming();
    game.Wait(1);
    game.Ask<EventBus>().Fire(ShowSongCollectionEvent{Wish::WantsHide});
    game.Wait(1);
    state.ResumeTiming();
    game.Ask<EventBus>().Fire(ShowSongCollectionEvent{Wish::WantsShow});
    game.Frame();
  }
}
BENCHMARK(CollectionOpens)->Iterations(20)->Unit(benchmark::kMillisecond);

// Types one letter and renders the frame that shows the search result. Limit: 2 ms.
void CollectionSearch(benchmark::State& state) {
  static constexpr const char* kTyped[] = {"e", "em", "emb", "embe", "emb", "em", "e", ""};
  Menus game;
  game.StopMixing();
  game.Tap("Tabs/Songs");
  InputField& field = *game.FindAll("Songs/Search").at(0)->GetComponent<InputField>();
  std::size_t letters = 0;
  for (auto _ : state) {
    field.SetText(kTyped[letters++ % std::size(kTyped)]);
    game.Frame();
  }
}
BENCHMARK(CollectionSearch)->Iterations(160)->Unit(benchmark::kMillisecond);

// One frame of a fast drag, which brings in a new row about every fifth frame. Limit: 0.2 ms.
void CollectionScrolls(benchmark::State& state) {
  Menus game;
  game.StopMixing();
  game.Tap("Tabs/Songs");
  Vec2 finger = Finger::MiddleOf(*game.FindAll("Songs/List/View").at(0));
  Finger::Touch(TouchPhase::Began, finger);
  for (auto _ : state) {
    finger.y += static_cast<float>(Screen::Height()) / 50;
    Finger::Touch(TouchPhase::Moved, finger);
    game.Frame();
  }
  const auto& rows = game.List().Configs();
  state.counters["reachedRow"] =
      static_cast<double>(std::ranges::find(rows, game.List().ActiveElements().back()->Config()) - rows.begin());
  Finger::Touch(TouchPhase::Ended, finger);
}
BENCHMARK(CollectionScrolls)->Iterations(3000)->Unit(benchmark::kMicrosecond);

}  // namespace

}  // namespace lumaro
