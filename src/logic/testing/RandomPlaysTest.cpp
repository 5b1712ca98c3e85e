// Random players of the shipped game, whose books are kept. tools/play-rules runs many more of them.
#include "logic/platform/CommandDone.h"
#include "logic/platform/VexorEnvironment.h"
#include "logic/testing/Books.h"
#include "logic/testing/NearServer.h"
#include "logic/testing/PassTime.h"
#include "logic/testing/PlayersForTests.h"
#include "logic/testing/RandomPlayer.h"
#include "logic/testing/ShippedGame.h"
#include "logic/testing/Shortcuts.h"

namespace lumaro::logic {

namespace {

// Shows the books every command and its transactions.
class BookKeeper final : public Object, public IVexorEventDispatcher {
 public:
  // Asks for every kind of event, and DispatchEvent sorts out the two that matter.
  bool HasListenerFor(const LogicEventKind&) const override { return true; }
  void DispatchEvent(const LogicEvent& event) override {
    // Transactions go into the books as they come, and the CommandDone that follows closes them as
    // one command. An empty fault means that the books agree.
    if (event.Type() == KeyOf<Transaction>()) books.Add(std::any_cast<Ref<Transaction>>(event.Keep()));
    if (event.Type() != KeyOf<CommandDone>()) return;
    ++commands;
    fault = books.EndCommand(client->Context(), *std::any_cast<CommandDone>(event.Keep()).Command);
  }

  // Weak, because the client is given this keeper as its dispatcher, and strong references both
  // ways could keep both alive.
  Weak<VexorLegacyClient> client;
  Books books;
  int commands = 0;
  std::string fault;  // of the last command
};

class RandomPlays : public testing::Test {
 protected:
  // Up to four commands wait at the server, so its profile may lag behind the phone's until Flush.
  RandomPlays() { server->batchSize = 5; }
  void StartSession() {
    client = nullptr;
    clock->Add(TimeSpan::FromMilliseconds(1'000));
    client = server->Connect(game, keeper);
    keeper->client = client;
    ASSERT_EQ(keeper->books.StartSession(client->Context()), "");
    // The player refers to its client, so a new session needs a new one. It also draws another
    // neglected deed.
    player.emplace(*client, random);
  }

  // The authors publish other content, and the player starts again.
  void LiveToSeeNextWeek() {
    StartSession();  // the next start with the old content can change the profile, too
    // Runs the waiting commands first, so that the saved bytes contain all progress.
    server->Flush();
    const Bytes profile = ToBytes(*server->profile);
    game = New<ShippedGame>(clock, "next-content");
    // Phone and server get separate games but share the clock.
    server = New<NearServer<ShippedGame>>(New<ShippedGame>(clock, "next-content"));
    server->batchSize = 5;
    server->profile = FromBytes<MyProfileTO>(profile, server->game->root);
    keeper->books.ContentChanges();
    StartSession();
  }

  void WinNearlyEverythingWithCheats() {
    *VexorEnvironment::isDebug = true;
    WinNearlyEverything(*client, /*songsLeft=*/random() % 3, /*stars=*/10 + int(random() % 30));
    // The waiting commands must reach the server's rules while isDebug is still true there, too.
    server->Flush();
    *VexorEnvironment::isDebug = false;
  }

  void Play(int steps) {
    for (int step = 0; step < steps; ++step) {
      PassTime(*client, *clock, random);
      // An assertion inside StartSession leaves only that function. This one makes Play stop as
      // well.
      if (random() % 60 == 0) ASSERT_NO_FATAL_FAILURE(StartSession());
      if (random() % 20 == 0) client->Request(player->NextRequest());
      else client->Execute(player->Next());
      ASSERT_EQ(keeper->fault, "") << "in step " << step;
      ASSERT_TRUE(server->last.IsSuccessful()) << server->last.Result.ErrorMessage;
      if (step % 25 != 0) continue;
      FreeReleased();
      // Without this the comparison would fail merely because commands are still waiting.
      server->Flush();
      ASSERT_TRUE(ToBytes(client->Context().BaseProfileTO()) == ToBytes(*server->profile))
          << "The server's profile differs after step " << step;
    }
    // For 400 steps more than 100 commands must have succeeded, otherwise the test would prove
    // little.
    EXPECT_GT(keeper->commands, steps / 4) << "many of them are possible";
  }

  // Stays first, because the clock below draws its start from it. The games in turn need the
  // clock. Starts spread over about 58 days.
  std::mt19937 random = DrawForPlayers();
  Ref<FixedClock> clock =
      New<FixedClock>(DateTime::FromUnixMilliseconds(1'798'000'000'000 + std::int64_t(random() % 5'000'000) * 1'000));
  Ref<ShippedGame> game = New<ShippedGame>(clock);
  Ref<NearServer<ShippedGame>> server = New<NearServer<ShippedGame>>(New<ShippedGame>(clock));
  Ref<BookKeeper> keeper = New<BookKeeper>();
  Ref<VexorLegacyClient> client;
  std::optional<RandomPlayer> player;
};

TEST_F(RandomPlays, OfANewPlayerLoseNothing) {
  StartSession();
  Play(400);
}

TEST_F(RandomPlays, OfAPlayerWhoOwnsNearlyEverythingLoseNothing) {
  StartSession();
  WinNearlyEverythingWithCheats();
  Play(400);
}

TEST_F(RandomPlays, GoOnWithNextWeeksContentAndLoseNothing) {
  StartSession();
  if (random() % 2) WinNearlyEverythingWithCheats();
  Play(200);
  // A failed assertion in a helper does not end the test itself, so each further part asks first.
  if (!HasFailure()) LiveToSeeNextWeek();
  if (!HasFailure()) Play(200);
}

}  // namespace

}  // namespace lumaro::logic
