#include "core/injection/DiInjector.h"
#include "game/config/Config.h"
#include "game/robot/GameForTests.h"
#include "game/services/social/SocialPlayers.h"
#include "game/services/social/bots/BotProfileGen.h"
#include "model/config/events.h"
#include "model/sharedlang.h"
#include "model/vantor.model.h"
#include "model/vantor.model/cosmetics.h"
#include "model/vantor.model/social.h"

namespace lumaro {

namespace {

using Bots = GameTest;

TEST_F(Bots, BotsAreTheSameForEverybodyInWhateverOrderTheyAreAskedFor) {
  auto meet = [&](int endDay, std::initializer_list<int> order) {
    auto bots = New<BotProfileGen>(DateTime() + TimeSpan::FromDays(740'000 + endDay), &Config::LangConfig());
    Ask<DiInjector>().Inject(*bots);
    auto kind = New<config::ShowdownBot>();
    kind->minStars = 100;
    kind->maxStars = 900;
    std::map<int, std::string> met;
    for (int number : order) {
      const Ptr<model::PlayerTO> bot = Ask<SocialPlayers>().CreateMockPlayer(Concat("bot", number));
      bots->PopulatePlayerTO(*bot, *kind, number);
      EXPECT_TRUE(bot->totalStars >= 100 && bot->totalStars <= 900);
      met[number] = Concat(bot->name, " ", bot->totalStars, " ", bot->visuals->profileIcon_id);
    }
    return met;
  };
  EXPECT_EQ(meet(0, {0, 1, 5}), meet(0, {5, 0, 1}));
  EXPECT_NE(meet(0, {0, 1, 5}), meet(1, {0, 1, 5}));
}

TEST_F(Bots, NeighboursInAListWearDifferentFaces) {
  std::set<const void*> faces;
  for (int number = 0; number < 5; ++number) {
    faces.insert(Ask<SocialPlayers>().CreateMockPlayer(Concat("league", number))->visuals->profileIcon());
    EXPECT_FALSE(faces.contains(nullptr));
  }
  EXPECT_EQ(faces.size(), 5u);
}

}  // namespace

}  // namespace lumaro
