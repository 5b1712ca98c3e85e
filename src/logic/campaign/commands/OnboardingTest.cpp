/*
 * Tests the questionnaire from the command to the stored tag weights and the first songs, and also
 * the rules for player names. The fixture builds a small config with two questions, and its
 * helpers send a list of answers as a command and turn the stored weights into text. The tests can
 * thus compare an error code and a short string after each step.
 */
#include "logic/RulesForTests.h"
#include "logic/campaign/commands/OnboardingCommands.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/profile/FrontendStateData.h"
#include "logic/profile/PlayerNaming.h"
#include "logic/profile/UserCampaignSongsProfile.h"

namespace lumaro::logic {

namespace {

// A questionnaire: "Jazz or rock?" The answer jazz leads to a second question.
class OnboardingTest : public PlayerTest {
 protected:
  OnboardingTest() {
    for (std::uint32_t tag : {1, 2}) {
      auto row = New<config::SongWeightingTag>(game->root);
      row->id = tag;
      game->songs->SongWeightingTags.Add(row);
    }
    for (std::uint32_t id : {1, 2}) {
      auto question = New<config::QuestionnaireQuestionTemplate>(game->root);
      question->id = id;
      game->config->QuestionnaireQuestions.Add(question);
    }
    // Jazz is tag 1, with weight 500 if chosen once and 900 if chosen twice, and leads to question
    // 2. Rock is tag 2 and ends the questionnaire. The only answer of question 2 gives tag 1 the
    // weight 600.
    AddAnswer(1, 1, {500, 900})->nextQuestion_id = 2;
    AddAnswer(1, 2, {700});
    AddAnswer(2, 1, {600});
    auto questionnaire = New<config::QuestionnaireTemplate>(game->root);
    questionnaire->id = 1;
    questionnaire->firstQuestion_id = 1;
    game->config->Questionnaires.Add(questionnaire);
    game->config->CampaignSongsConfig = New<config::CampaignSongsConfig>(game->root);
    game->config->CampaignSongsConfig->taggingVersion = 3;
    game->config->CampaignSongsConfig->startingBeatmapsCount = 2;
  }
  // The question number starts at 1 like the ids, hence the subtraction. The answer is returned so
  // that a caller can still link it to a next question.
  Ptr<config::QuestionnaireAnswerTemplate> AddAnswer(int question, std::uint32_t tag, std::vector<int> weights) {
    auto modifier = New<config::SongWeightingTagAndValues>(game->root);
    modifier->tag_id = tag;
    modifier->values3dp = std::move(weights);
    auto answer = New<config::QuestionnaireAnswerTemplate>(game->root);
    answer->weightingTagModifiers.Add(modifier);
    game->config->QuestionnaireQuestions[std::size_t(question - 1)].answers.Add(answer);
    return answer;
  }
  // The position in the outer list gives the question id, starting at 1, and each inner list holds
  // the chosen indexes. The result is the error code, with 0 for success.
  int Say(std::vector<std::vector<int>> answers) {
    auto audit = New<commands::AnswerQuestionnaire_VexorAudit>(game->root);
    audit->questionnaire_id = 1;
    for (std::uint32_t question = 1; std::vector<int> & indexes : answers) {
      auto answer = New<commands::QuestionnaireQuestionAnswer>(game->root);
      answer->question_id = question++;
      answer->answerIndexes = std::move(indexes);
      audit->answers.Add(answer);
    }
    return Run(audit);
  }
  std::string Taste() {
    std::string text;
    for (const config::SongWeightingScore& score : Ask<UserCampaignSongsProfile>().Data().weightingTags)
      text += Concat(score.tag_id, ":", score.weight3dp, " ");
    return text;
  }
};

TEST_F(OnboardingTest, AnswersAboutMusicMakeTheTaste) {
  // The answer is jazz, but the second question has no answer.
  EXPECT_EQ(Say({{0}}), ErrorCodes::Questionnaire_AnswerMissing);
  EXPECT_EQ(Say({{5}}), ErrorCodes::Questionnaire_AnswerOutOfRange);
  // Both failures happen while the answers are being followed, before any weight is written.
  EXPECT_EQ(Taste(), "");
  // Jazz chosen twice first scores 900. Question 2 then removes that score and stores its own 600,
  // so the lower weight stands: the maximum is not taken across questions.
  EXPECT_EQ(Say({{0, 0}, {0}}), 0);
  EXPECT_EQ(Taste(), "1:600 ");  // the second question is also about jazz
  // The answer itself is valid, but the success above stored tagging version 3. This is now a
  // change of taste on the current version, which is not enabled here.
  EXPECT_EQ(Say({{1}}), ErrorCodes::NameChange_CantChange);
  EXPECT_EQ(Taste(), "1:600 ");
}

TEST_F(OnboardingTest, WhoHasNoSongYetGetsTheFirstOnesOfTheCampaign) {
  // With no songs left, the check for an existing playable song fails and the starter songs are
  // given.
  profile->beatmaps->beatmaps.Clear();
  // Rock has no next question, so a single answer completes the questionnaire.
  EXPECT_EQ(Say({{1}}), 0);
  std::string songs;
  for (const model::BeatmapTO& song : profile->beatmaps->beatmaps) songs += song.template_()->idLabel + " ";
  // Two songs, as startingBeatmapsCount is 2.
  EXPECT_EQ(songs, "kites moths ");
  EXPECT_EQ(Ask<FrontendStateData>().SelectedBeatmap(), profile->beatmaps->beatmaps[0].template_())
      << "the home screen shows it";
}

TEST_F(OnboardingTest, NamesThatPlayersMayHave) {
  using enum PlayerNamingUtils::ValidState;
  auto naming = game->config->TopOfFunnelConfig->PlayerNaming = New<config::PlayerNamingTemplate>(game->root);
  naming->MinLength = 3;
  naming->MaxLength = 8;
  // The part from the # on does not count towards the length. Bo#123456 is too short because Bo
  // has 2 characters and the minimum is 3, while Mira#1234567 is valid with 4, although the whole
  // text is longer than 8. A space at the end, a tab and an exclamation mark are refused as
  // characters.
  const std::pair<const char*, PlayerNamingUtils::ValidState> names[] = {
      {"", Invalid_Null},
      {"Bo", Invalid_TooShort},
      {"Bo#123456", Invalid_TooShort},
      {"Mira", Valid},
      {"Mira#1234567", Valid},
      {"Mira the Great", Invalid_TooLong},
      {"Mira ", Invalid_Characters},
      {"Mi\tra", Invalid_Characters},
      {"Mi!ra", Invalid_Characters}};
  for (auto& [name, state] : names) EXPECT_EQ(Ask<PlayerNamingUtils>().GetValidState(name), state) << name;
  // The same name passes the check above, so a valid name is not always one that a player may
  // enter.
  EXPECT_FALSE(Ask<PlayerNamingUtils>().IsValidNewName("Mira#1234567")) << "the number is not the player's to choose";
}

}  // namespace

}  // namespace lumaro::logic
