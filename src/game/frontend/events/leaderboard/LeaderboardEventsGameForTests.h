#pragma once
#include "game/frontend/events/EventsGameForTests.h"
#include "game/frontend/events/leaderboard/room/LiveOpsLeaderboardEventDataProvider.h"
#include "game/frontend/events/leaderboard/room/LiveOpsLeaderboardEventsClient.h"
#include "game/ui/widgets/Icon.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/liveevents/LiveOpsEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"

namespace lumaro {

// Starts the complete game on the first day of a leaderboard event, with the events tab open and gems to spend.
class LeaderboardEventTest : public EventsTest {
 protected:
  void SetUp() override {
    EventsTest::SetUp();
    EnterSeason();
    Give("gems", 200);
    Tap("Tabs/Events", 2);
    ScrollTo("Leaderboard");
  }
  logic::LiveOpsLeaderboardEvent& Event() {  // last week's event may still be active
    for (const Ref<logic::LiveOpsEvent>& event : Ask<logic::UserLiveOpsEvents>().ActiveEvents())
      if (auto* board = As<logic::LiveOpsLeaderboardEvent>(event.get()); board && board->EventEndTime() > Now())
        return *board;
    throw Error("No contest is on");
  }
  LiveOpsLeaderboardEventDataProvider& Room() { return Ask<LiveOpsLeaderboardEventsClient>().GetDataProvider(Event()); }
  static std::string PartsOfCard() {  // "Segment Songs Buttons "
    std::string parts;
    for (const Transform* part : FindAll("Leaderboard/Body").at(0)->Transform()->Children())
      if (part->Owner()->ActiveSelf()) parts += part->Name() + " ";
    return parts;
  }
  static int AttemptsLit() {  // the other pips are faint
    return static_cast<int>(std::ranges::count_if(FindAll("Attempts/Pip"), [](const SceneObject* attempt) {
      MeshBuilder mesh;
      attempt->GetComponent<Icon>()->PopulateMesh(mesh);
      return mesh.vertices.at(0).color.a > 0.5f;
    }));
  }
  void Join() {
    Tap("Join");
    EXPECT_TRUE(Says("Leaderboard", "Finding rivals"));
    ASSERT_TRUE(Until([] { return !FindAll("Room").empty(); }));
    Wait(2);
  }
};

}  // namespace lumaro
