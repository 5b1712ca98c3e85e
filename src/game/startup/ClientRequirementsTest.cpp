#include "game/robot/GameForTests.h"
#include "logic/requirements/Requirements.h"

namespace lumaro {

namespace {

// Checks what the content can ask about the device and the screens.
class ClientRequirementsTest : public GameTest {
 protected:
  template <class Item> bool IsMet(const std::function<void(Item&)>& setUp) {
    auto requirement = New<config::RequirementTemplate>(Ask<config::GameConfig>().Root());
    auto item = New<Item>(requirement->Root());
    setUp(*item);
    requirement->requirements.Add(item);
    return Ask<logic::Requirements>().IsRequirementsMet(requirement.get());
  }
};

TEST_F(ClientRequirementsTest, AnswerForAPlayerAtHomeInEnglishAndAlone) {
  using Item = config::RequireActiveLanguage;
  EXPECT_FALSE(IsMet<Item>([](Item&) {}));
  EXPECT_FALSE(IsMet<Item>([](Item& item) { item.ActiveLanguages_id = {"de"}; }));
  EXPECT_TRUE(IsMet<Item>([](Item& item) { item.ActiveLanguages_id = {"de", "en"}; }));
  EXPECT_FALSE(IsMet<Item>([](Item& item) { item.ActiveLanguages_id = item.ExcludedLanguages_id = {"en"}; }));

  using Start = config::RequireAppStartupType;
  EXPECT_FALSE(IsMet<Start>([](Start& item) {
    item.AppStartUpType = config::AppStartupTypeConfig::Marketing;
    item.MustBeThisType = true;
  }));
  EXPECT_TRUE(IsMet<Start>([](Start& item) {
    item.AppStartUpType = config::AppStartupTypeConfig::Marketing;
    item.MustNotBeThisType = true;
  }));

  using Friends = config::RequireFriends;
  for (int wanted : {0, 1})
    EXPECT_EQ(IsMet<Friends>([wanted](Friends& item) {
                item.FriendCount = wanted;
                item.CountComparer = config::ComparisonOperator::GreaterThanOrEqual;
              }),
              wanted == 0);

  using Login = config::RequireThirdPartyLogin;
  EXPECT_TRUE(IsMet<Login>([](Login& item) { item.requiresNotLoggedIn = true; }));
  EXPECT_FALSE(IsMet<Login>([](Login& item) { item.requiresLoggedIn = true; }));
  EXPECT_FALSE(IsMet<Login>([](Login& item) {
    item.requiresProvider = config::ThirdPartyLoginProviderType::SignInWithGoogle;
  })) << "it needs a server";
  EXPECT_FALSE(IsMet<config::RequireGkidLogin>([](auto&) {}));

  using Notes = config::RequireBeatmapHasInteractionType;
  EXPECT_FALSE(IsMet<Notes>([](Notes& item) { item.requiresDualTap = true; })) << "no song is played";
  EXPECT_FALSE(IsMet<config::RequireBragAvailable>([](auto&) {}));
  EXPECT_FALSE(IsMet<config::RequireCardsInGachaBox>([](auto&) {})) << "no box is open";

  using Tagged = config::RequireTaggedUI;
  const auto seesBoxes = [this] {
    return IsMet<Tagged>([](Tagged& item) { item.requiredTriggerables_id = {"home-boxes", ""}; });
  };
  EXPECT_TRUE(seesBoxes());
  EXPECT_FALSE(IsMet<Tagged>([](Tagged& item) { item.requiredTriggerables_id = {"home-boxes", "nowhere"}; }));
  Tap("Tabs/Shop", 3);
  EXPECT_FALSE(seesBoxes());
}

}  // namespace

}  // namespace lumaro
