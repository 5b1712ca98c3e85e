#include "engine/input/Keystrokes.h"
#include "engine/ui/InputField.h"
#include "engine/ui/ScrollView.h"
#include "game/frontend/profile/naming/CreateProfileScreen.h"
#include "game/frontend/profile/naming/PlayerNameChangeScreen.h"
#include "game/frontend/profile/naming/PlayerNameChangeScreenController.h"
#include "game/frontend/profile/naming/PlayerNameChangeShopItemDetailsDialog.h"
#include "game/frontend/profile/naming/PlayerNameChangeSuccessScreen.h"
#include "game/frontend/profile/naming/PlayerNameChange_GiftDialog.h"
#include "game/frontend/rewards/RewardsGameForTests.h"
#include "game/robot/OnlineGameForTests.h"
#include "game/services/support/PlayerSupport.h"
#include "logic/profile/PlayerNaming.h"
#include "logic/rewards/transactions/NoticeSteps.h"
#include "model/vantor.commands/cheats.h"
#include "model/vantor.commands/profile.h"
#include "model/vantor.commands/rewards.h"

namespace lumaro {

namespace {

// Tests choosing and changing a name.
class NamingTest : public RewardsTest {
 protected:
  void CallPlayer(const std::string& name) {
    auto audit = Make<vantor::commands::SetPlayerName_VexorAudit>();
    audit->name = name;
    Ask<logic::VexorLegacyClient>().Execute(audit);
  }
  const std::string& Name() { return Ask<logic::MyProfileTO>().name; }
  int Changes() {
    return Ask<logic::UserCurrencies>().GetActualValue(Ask<logic::PlayerNameChangeSystem>().NameChangeCurrency());
  }
  static InputField& Field(std::string_view pathEnd) { return *FindAll(pathEnd).at(0)->GetComponent<InputField>(); }
  void Type(std::string_view text) {
    Keyboard::TellWritten(text);
    Wait(0.05f);
  }
  std::string Typed(InputField& field, std::string_view text) {
    field.SetText("");
    field.Select();
    Type(text);
    return field.Text();
  }
  // Enters the name in the name-change dialog and continues to the confirmation.
  void Choose(const std::string& name) {
    Field("Content/Name").SetText(name);
    Tap("Buttons/Continue");
  }
};

TEST_F(NamingTest, FieldsTakeOnlyWhatCanBeInAName) {
  struct Case {
    const char *typed, *taken;
  };
  Tap("Player/Avatar");
  Tap("ChooseName");
  for (const auto& [typed, taken] :
       {Case{"Anna#1234", "Anna1234"}, Case{" An\tna  B!", "Anna B"}, Case{"a\U0001F3B5b", "ab"},
        Case{"abcdefghijklmnopqrstuvwxyz", "abcdefghijklmnop"}})
    EXPECT_EQ(Typed(Field("Content/Name"), typed), taken);
  Tap("Buttons/Close");
  PressBack();

  Tap("Tabs/Friends");
  Tap("Parts/People");
  Picture("search");
  for (const auto& [typed, taken] :
       {Case{"An#1", "An1"}, Case{"Anna#1234567", "Anna#123456"}, Case{"Anna#12a#3", "Anna#123"}})
    EXPECT_EQ(Typed(Field("Entry/Field"), typed), taken) << "with the number of a friend";
}

TEST_F(NamingTest, ATooShortNameKeepsTheFocusAndShowsTheRule) {
  Tap("Player/Avatar");
  Tap("ChooseName");
  const InputField& field = Field("Content/Name");
  Type("x");
  Tap("Buttons/Continue");
  Picture("too-short");
  EXPECT_TRUE(field.IsFocused());
  Keyboard::Tell(Key::Enter, /*down=*/true);
  Wait(0.2f);
  Keyboard::Tell(Key::Enter, /*down=*/false);
  EXPECT_TRUE(field.IsFocused());
  Type("enia");
  Tap("Buttons/Continue", 2);
  EXPECT_EQ(Name(), "xenia");
}

// Some input methods take Backspace for themselves, such as a Korean one.
TEST_F(NamingTest, ANameCanBeClearedWithoutTheKeyboard) {
  Tap("Player/Avatar");
  Tap("ChooseName");
  const InputField& field = Field("Content/Name");
  Type("김민");
  TellComposed("주");
  Wait(0.1f);
  Tap("Name/Clear");
  EXPECT_EQ(Read("Name/Window/Text"), "");
  Type("김민준");
  EXPECT_EQ(field.Text(), "김민준");
}

TEST_F(NamingTest, AChangeIsBoughtUsedAtOnceAndThenTakesAWeek) {
  CallPlayer("Ilka");
  Wait(0.5f);
  Tap("Player/Avatar");
  Picture("profile");
  Tap("Player/ChangeName");
  Picture("offer");
  EXPECT_EQ(Read("Content/About"), "Change your name for $1.49.");
  Tap("Buttons/Buy", 4);
  ASSERT_TRUE(Shown<PlayerNameChangeScreen>());
  Picture("change");
  EXPECT_EQ(Changes(), 1);

  Choose("Ilka");
  Picture("same-name");
  Tap("Buttons/A");
  EXPECT_EQ(Changes(), 1);
  Choose("Milo");
  Picture("question");
  Tap("Buttons/A", 2);
  ASSERT_TRUE(Shown<PlayerNameChangeSuccessScreen>());
  Picture("changed");
  Tap("Buttons/Done");
  EXPECT_EQ(Name(), "Milo");
  EXPECT_EQ(Changes(), 0);
  EXPECT_EQ(Unseen(), "");

  EXPECT_FALSE(Shown<PlayerNameChangeShopItemDetailsDialog>()) << "it offers nothing for a week";
  Tap("Player/ChangeName");
  Picture("cooldown");
  Tap("Buttons/Buy");
  EXPECT_EQ(Changes(), 0) << "not within a week";
  Cheat(vantor::commands::CheatType::SkipTime, 0, 8 * 24 * 60);
  Wait(1);
  Tap("Buttons/Buy", 4);
  EXPECT_EQ(Changes(), 1);
  PressBack();  // ends the typing
  PressBack();
  EXPECT_EQ(Changes(), 1) << "the change is kept";
  PressBack();

  Tap("Tabs/Shop", 2);
  FindAll("Page/Shelves")[0]->GetComponent<ScrollView>()->SetNormalizedPosition({0, 0});
  Wait(0.5f);
  Picture("shop");
  EXPECT_EQ(Read("NameChange/Buy"), "Free");
  Tap("NameChange/Buy");
  EXPECT_TRUE(Shown<PlayerNameChangeScreen>());
}

TEST_F(NamingTest, AGivenChangeIsOfferedAndTheRewardsGoOnHoweverItEnds) {
  CallPlayer("Ilka");
  for (const bool uses : {false, true}) {
    int completed = 0;
    auto given = Make<vantor::model::RewardGiftedTransactionStepTO>();
    const Ref<logic::Transaction> present =
        Give({Money("name_changes", 1)}, logic::RewardSource::ClaimableReward,
             New<logic::RewardGiftedTransactionStep>(given));
    Present({.Transaction = present, .OnComplete = {&Owner(), [&] { ++completed; }}}, 2);
    ASSERT_TRUE(Shown<PlayerNameChange_GiftDialog>());
    Picture("gift");
    Tap(uses ? "Buttons/Claim" : "Buttons/Close", 2);
    if (uses) {
      EXPECT_EQ(completed, 0);
      PressBack();  // ends the typing
      PressBack();
      Wait(1);
    }
    EXPECT_EQ(completed, 1);
    EXPECT_EQ(Unseen(), "");
  }
  EXPECT_EQ(Changes(), 2);
  EXPECT_EQ(Name(), "Ilka");
}

// ---- With the local server

using OnlineNamingTest = OnlineGameTest;

TEST_F(OnlineNamingTest, TheServerJudgesTheFirstNameAndABoughtOne) {
  const auto choose = [this](const char* name) {
    FindAll("Content/Name").at(0)->GetComponent<InputField>()->SetText(name);
    Tap("Buttons/Continue", 2);
  };
  Tap("Player/Avatar");
  Tap("ChooseName");
  choose("Support");
  EXPECT_EQ(Read("Content/Title"), "Not that name");
  Tap("Buttons/A");
  choose("Ilka");
  EXPECT_EQ(Read("Own/Texts/Small/Tag"), "Ilka#1000");

  Tap("Player/ChangeName");
  Tap("Buttons/Buy", 0);
  ASSERT_TRUE(Until([this] { return Shown<PlayerNameChangeScreen>() != nullptr; }));
  Wait(1);
  choose("Admin");
  Tap("Buttons/A", 2);
  Picture("refused");
  EXPECT_EQ(Read("PopupScreen/Sheet/Content/Title"), "Not that name");
  Tap("Buttons/A");
  choose("Milo");
  Tap("Buttons/A", 2);
  Tap("Buttons/Done");
  EXPECT_EQ(Read("Own/Texts/Small/Tag"), "Milo#1000");
  EXPECT_TRUE(Ask<PlayerSupport>().IsEnabled()) << "the server gives the player an identity at the help centre";
  EXPECT_FALSE(server->Said("refused"));
}

}  // namespace

}  // namespace lumaro
