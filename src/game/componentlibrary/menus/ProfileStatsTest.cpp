#include "core/collections/ListQueries.h"
#include "engine/assets/ObjectTemplate.h"
#include "game/componentlibrary/menus/ProfileFieldProviders.h"
#include "game/robot/GameForTests.h"
#include "game/services/social/SocialPlayers.h"
#include "game/ui/screens/EngineFactory.h"

namespace lumaro {

namespace {

using ProfileStats = GameTest;

// A template with bound fields can show a profile without code.
TEST_F(ProfileStats, PlayersAndTheirStatisticsCanBeBoundByTheirNames) {
  Reach("kites", 3);
  std::vector<TemplateProblem> problems;
  const Ref<SceneObject> card = ObjectTemplate::Read(
      R"({"name": "Bound", "rect": {}, "components": [
        {"type": "SocialPlayerFieldProvider", "fields": {"statsFieldProvider": "@."}},
        {"type": "ProfileStatsFieldProvider", "fields": {"normalStatsFieldProvider": "@."}}, {"type": "ProfileSubStatsFieldProvider"}], "children": [
        {"name": "Words", "use": "widgets/BodyText", "components": [
          {"type": "FieldLabel", "fields": {"fieldProviderBehaviour": "@.", "format": "[TotalStars] stars"}}]}]})",
      "bound", problems);
  ASSERT_TRUE(problems.empty()) << problems[0].message;
  SceneObject* shown =
      Ask<EngineFactory>().InstantiateFromPrefab(card, FindAll("Page/Journey").at(0)->Transform()->Parent());
  const auto& user = Ask<SocialPlayers>().User();
  shown->GetComponent<SocialPlayerFieldProvider>()->Fill(user.Clide);
  Wait(0.1f);
  EXPECT_EQ(Read(*shown), Concat(user.TotalStars(), " stars"));
  const auto* songs = shown->GetComponent<ProfileSubStatsFieldProvider>();
  EXPECT_GT(songs->GetFieldValue("BestScoreNormal").ToInt(), 0);
  EXPECT_TRUE(songs->GetFieldValue("IsSetupValid").ToBool());
  shown->GetComponent<SocialPlayerFieldProvider>()->Fill("");
  EXPECT_FALSE(songs->GetFieldValue("IsSetupValid").ToBool());
}

}  // namespace

}  // namespace lumaro
