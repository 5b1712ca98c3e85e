#include "game/frontend/social/SocialOnlineGameForTests.h"

namespace lumaro {

namespace {

using SocialScreenTest = SocialTest;

TEST_F(SocialScreenTest, ANameCanHoldAnything) {
  auto rename = [&](const char* name, const std::string& to) {
    server->Control(Concat("player?clide=", Other(name).Clide(), "&name=", to));
  };
  rename("Tags", "%3Ccolor%3Dred%3EAnn%3C%2Fcolor%3E");
  rename("Long", std::string(300, 'w'));
  AsksToBeFriends("Tags");
  AsksToBeFriends("Long");
  Tap("Tabs/Friends");
  Picture("feed-names");
  EXPECT_EQ(Player("Tags").Name(), "\u2039color=red>Ann\u2039/color>");
  EXPECT_EQ(Player("Long").Name(), std::string(32, 'w') + "\u2026");
  Tap("Parts/People");
  Picture("friends-names");
  Tap("Friend/Accept");
  Tap("Friend/Accept");
  Tap("Friend/Remove");
  Picture("remove-names");
}

}  // namespace

}  // namespace lumaro
