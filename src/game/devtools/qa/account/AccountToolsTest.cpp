#include "engine/ui/Dropdown.h"
#include "game/config/LoginPrefs.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/robot/GameForTests.h"
#include "game/services/login/LoginManager.h"
#include "game/services/login/LoginPicker.h"

namespace lumaro {

namespace {

class AccountTools : public GameTest {
 protected:
  void ComeHomeAgain() {
    ASSERT_TRUE(Until([] { return !SessionContext::Exists(); }));
    ASSERT_TRUE(Until([&] { return Shown<PlaySongScreen>() != nullptr; }));
    Wait(2);
  }
};

TEST_F(AccountTools, TheCountryIsSentWithTheNextLogin) {
  PressEntry("QA/Login country", 2);
  Picture("country");
  auto* countries = FindAll("Buttons/Country").at(0)->GetComponent<Dropdown>();
  EXPECT_EQ(countries->options.at(0), "IP Location");
  countries->SetValue(2);
  EXPECT_EQ(LoginLocationPrefs::BaseLocationForLogin(), "DE");
  countries->SetValue(0);
  EXPECT_EQ(LoginLocationPrefs::BaseLocationForLogin(), "");
  Tap("Buttons/Close");
}

TEST_F(AccountTools, ALoginScreenThatDoesNotExistHoldsNobodyUp) {
  Ask<ILoginManager>().ShowPlayerLogin();
  ComeHomeAgain();
  LoginPicker::EnableDevLogin();
  Ask<ILoginManager>().OnIdentityChanged();
  ComeHomeAgain();
}

}  // namespace

}  // namespace lumaro
