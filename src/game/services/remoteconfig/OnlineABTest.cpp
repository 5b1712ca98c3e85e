#include "game/app/lifecycle/RestartEvent.h"
#include "game/config/Config.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/othergames/ABTestsHandle.h"
#include "game/othergames/RemoteValues.h"
#include "game/robot/OnlineGameForTests.h"
#include "game/services/remoteconfig/CMSManager.h"
#include "game/services/remoteconfig/CMSService.h"
#include "logic/profile/UserBasicInfo.h"
#include "model/sharedlang.h"
#include "net/hub/RpcServices.h"

namespace lumaro {

namespace {

template <class T>
Task<> Keep(Task<T> task, std::shared_ptr<T> result) {
  *result = co_await std::move(task);
}

class OnlineABTest : public OnlineGameTest {
 protected:
  void Run(Task<> task) {
    const TaskHandle running = Ask<ICoroutineRunner>().StartCoroutine(std::move(task));
    ASSERT_TRUE(Until([&] { return running.Done(); }));
  }
  template <class T> T ResultOf(Task<T> task) {
    const auto result = std::make_shared<T>();
    Run(Keep(std::move(task), result));
    return *result;
  }
  void Restart() {
    Ask<Signal<RestartEvent>>().Dispatch({});
    ASSERT_TRUE(Until([] { return !SessionContext::Exists(); }));
    ASSERT_TRUE(Until([this] { return Shown<PlaySongScreen>() != nullptr; }));
    Wait(2);
  }
  void Choose(std::string_view allocations) {
    Run(Ask<CMSABTesting>().AllocateTestsAsync(ConfigVersionUtils::GetAbTestUserAllocations(allocations)));
    Restart();
  }
  std::string NewsTabName() {
    Tap("Tabs/Friends");
    return Read("Parts/News");
  }

  // Loads the tests, and determines which allocations are in effect, as an app with remote values would.
  Ref<RemoteValues> ReadValues() {
    const auto tests = New<RemoteConfigHandle>();
    const auto manager = New<CMSManager>(Ask<net::RpcServices>().GetService<CMSService>());
    Run(manager->Fetch(&Ask<ICoroutineRunner>(), {tests}, {}));
    List<cms::model::ConfigVersion> versions;
    versions.Add(New<cms::model::ConfigVersion>());
    versions[0].version = Config::LangConfig().version;
    const auto handle = New<ABTestsHandle>(tests);
    return New<RemoteValues>(
        tests->Data(), ResultOf(handle->GetAllocationsAsync(Ask<logic::UserBasicInfo>().Clide(), versions)));
  }
};

TEST_F(OnlineABTest, APlayerKeepsTheirVariantsAndReadsTheChangedText) {
  const CMSABTesting::ABTestsInfo info = ResultOf(Ask<CMSABTesting>().GetTestInfoAsync());
  ASSERT_TRUE(info.IsSuccess);
  EXPECT_EQ(info.abTests.size(), 3u);
  EXPECT_EQ(info.existingAllocations.size(), 2u) << "the server has placed the new player, but not in the test alone";

  Choose("+news_tab_name=stories;sample_values=high");
  EXPECT_EQ(NewsTabName(), "Stories");
  Restart();
  EXPECT_EQ(NewsTabName(), "Stories");
  const Ref<RemoteValues> values = ReadValues();
  EXPECT_EQ(values->AbTestUserAllocations.size(), 2u);
  EXPECT_EQ(values->GetInt("sample_number", 0), 2);

  Choose("+news_tab_name=control");
  EXPECT_EQ(NewsTabName(), "News");
}

}  // namespace

}  // namespace lumaro
