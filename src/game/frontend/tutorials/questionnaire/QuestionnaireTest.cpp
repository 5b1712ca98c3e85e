#include "game/frontend/rewards/RewardsGameForTests.h"
#include "game/frontend/tutorials/questionnaire/QuestionnaireAnswerElement.h"
#include "game/frontend/tutorials/questionnaire/QuestionnaireController.h"
#include "game/frontend/tutorials/questionnaire/QuestionnaireDialog.h"
#include "logic/profile/UserCampaignSongsProfile.h"

namespace lumaro {

// Tests the questionnaires of the shipped content, opened on the home screen.
class QuestionnaireTest : public RewardsTest {
 protected:
  void Begin(std::string_view label) {
    asking = Ask<ICoroutineRunner>().StartCoroutine(
        Ask<QuestionnaireController>().Show(Row(Content().Questionnaires, label)));
    Wait(2);
  }
  void Choose(std::string_view words) {
    for (auto* answer : FindComponents<QuestionnaireAnswerElement>())
      if (Read(*answer->Owner()) == words) return Tap(*answer->Owner());
    ADD_FAILURE() << "There is no answer '" << words << "'";
  }
  std::map<std::string, int> Weights() {
    std::map<std::string, int> weights;
    for (const auto& score : Ask<logic::UserCampaignSongsProfile>().WeightingScores())
      if (score.weight3dp != 0) weights[score.tag()->idLabel] = score.weight3dp;
    return weights;
  }

  TaskHandle asking;
};

TEST_F(QuestionnaireTest, TapsLikeLoveAndDropAGenreUpToTheLimit) {
  Begin("music");
  Tap("MultiChoice/Buttons/Continue");
  EXPECT_FALSE(asking.Done()) << "one genre at least";
  for (const char* genre : {"Electronic", "Electronic", "Electronic", "Pop", "Dance", "Dance", "Electronic"})
    Choose(genre);
  Picture("question-genres");
  Tap("MultiChoice/Buttons/Continue");
  ASSERT_TRUE(Until([this] { return asking.Done(); }));
  EXPECT_EQ(Weights(), (std::map<std::string, int>{{"dance", 2000}, {"pop", 1000}}));
}

TEST_F(QuestionnaireTest, AnAnswerDecidesWhichQuestionFollows) {
  Begin("opinion");
  EXPECT_TRUE(Read("Answers/Song").starts_with("Kites")) << Read("Answers/Song");
  Picture("question-song");
  Tap("Buttons/Yes", 2);
  EXPECT_TRUE(asking.Done());

  Begin("opinion");
  Tap("Buttons/No", 2);
  EXPECT_FALSE(asking.Done());
  Picture("question-why");
  Tap("Basic/Skip", 2);
  EXPECT_TRUE(asking.Done());
  EXPECT_TRUE(Takes("Page/Play"));
}

TEST_F(QuestionnaireTest, AQuestionThatCannotBeShownEndsItAndFreesTheInput) {
  Row(Content().QuestionnaireQuestions, "genres")->visualId = "missing";
  Begin("music");
  EXPECT_TRUE(asking.Done());
  EXPECT_TRUE(Weights().empty());
  EXPECT_TRUE(Takes("Page/Play"));
}

}  // namespace lumaro
