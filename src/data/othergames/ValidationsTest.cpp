#include "data/othergames/Validations.h"

#include <gtest/gtest.h>

#include "data/othergames/ValidationTestResult.h"
#include "model/vantor.commands/events.h"
#include "model/vexor.model.h"

namespace kestrun {

namespace {

class Differences : public testing::Test {
 protected:
  HandleValidationError handle = [this](const FailedValidation& failed) {
    told += Concat(failed.FieldPath, ": ", failed.Message, " (", failed.ActualValue.value_or("-"), ", not ",
                   failed.ExpectedValue.value_or("-"), ")\n");
  };
  std::string told;
};

TEST_F(Differences, AllAreToldWithTheirPlace) {
  auto is = New<vexor::model::PlayerVexorDataTO>(), shouldBe = New<vexor::model::PlayerVexorDataTO>();
  EXPECT_TRUE(Validations::ValidateWith(is.get(), shouldBe.get(), handle));
  shouldBe->sessionCount = 2;
  is->installId = "A";
  EXPECT_FALSE(Validations::ValidateWith(is.get(), shouldBe.get(), handle, "vexorData"));
  EXPECT_FALSE(Validations::ValidateWith(is.get(), nullptr, handle));
  EXPECT_EQ(told, "vexorData.sessionCount: Field does not match (0, not 2)\n"
                  "vexorData.installId: Field does not match (A, not )\n"
                  ": Actual Found (PlayerVexorDataTO, not null)\n");
}

TEST_F(Differences, OfListsAreFoundWithinRecords) {
  using namespace vantor::commands;
  auto room = [](std::initializer_list<const char*> players) {
    auto showdown = New<ShowdownTO>();
    for (auto* id : players) {
      auto player = New<ShowdownPlayerEntry>();
      player->set_joinedTime(DateTime::FromUnixMilliseconds(id[0]));
      showdown->players.Add(player);
    }
    return showdown;
  };
  EXPECT_FALSE(Validations::ValidateWith(room({"a", "c"}).get(), room({"a", "b", "d"}).get(), handle));
  EXPECT_EQ(told, "players[1].joinedTimeMsecs: Field does not match (99, not 98)\n"
                  "players[2]: Actual is missing element (-, not com.kestrun.vantor.commands.ShowdownPlayerEntry)\n");
}

TEST_F(Differences, OfPlainLists) {
  std::vector<int> is = {1, 2, 3}, shouldBe = {1, 5};
  EXPECT_FALSE(Validations::ValidatePrimitiveList(&is, &shouldBe, handle, "scores"));
  EXPECT_EQ(told, "scores[1]: Field does not match (2, not 5)\nscores[2]: Actual has additional element (3, not -)\n");
  EXPECT_TRUE(Validations::ValidatePrimitiveList<int>({}, {}, handle));
}

TEST(ValidationTestResult, OneFailureIsEnough) {
  ValidationTestResult all, broken;
  broken.Error("No song");
  broken.Error("No cover");
  all.Merge(ValidationTestResult(/*passed=*/true));
  EXPECT_FALSE(all.HasErrors());
  all.Merge(broken);
  EXPECT_TRUE(!all);
  EXPECT_EQ(all.ErrorsAsString(), "No song\nNo cover");
}

}  // namespace

}  // namespace kestrun
