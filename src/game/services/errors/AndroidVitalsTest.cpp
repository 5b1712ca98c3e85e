#include <gtest/gtest.h>

#include "core/logging/LogCollator.h"
#include "engine/app/ScriptedServices.h"
#include "engine/app/StorePlugins.h"
#include "game/services/errors/AndroidVitals.h"

namespace lumaro {
namespace {

ScriptedVitals& Device() { return static_cast<ScriptedVitals&>(*PlatformServices::Current().vitals); }

TEST(AndroidVitals, TheLastExitIsReadOnceAndDescribed) {
  Device().lastExit = {.reason = 6, .status = 9, .description = "input timed out", .importance = 325};
  const auto exit = AndroidVitals::GetAppExitReason();
  ASSERT_TRUE(AndroidVitals::IsErrorReason(exit));
  for (const char* line :
       {"Reason Code: REASON_ANR\n", "Importance: IMPORTANCE_TOP_SLEEPING\n", "Details: input timed out\n"})
    EXPECT_NE(exit->ToString().find(line), std::string::npos) << exit->ToString();
  EXPECT_FALSE(AndroidVitals::GetAppExitReason());
}

// The Java class that passes each message back to its listener.
struct MessagesOfJava final : engine::JavaBridge {
  struct Proxy final : engine::JavaObject {
    explicit Proxy(Receiver receiver) : receiver(std::move(receiver)) {}
    void Call(const std::string& method, const engine::JavaArguments& arguments) override {
      receiver(method, arguments);
    }
    Receiver receiver;
  };
  std::shared_ptr<engine::JavaObject> Create(const std::string&, const engine::JavaArguments&) override { return {}; }
  std::shared_ptr<engine::JavaObject> CreateProxy(const std::string&, Receiver receiver) override {
    return std::make_shared<Proxy>(std::move(receiver));
  }
  void CallStatic(const std::string&, const std::string& method, const engine::JavaArguments& arguments) override {
    if (method == "setListener") listener = std::get<std::shared_ptr<engine::JavaObject>>(arguments.at(0));
    const auto receiver = listener.lock();
    if (method == "callListener" && receiver) receiver->Call("handleMessage", arguments);
  }
  std::weak_ptr<engine::JavaObject> listener;
};

TEST(AndroidVitals, JavaReturnsMessagesWhileTheHandlerExists) {
  PlatformServices::Current().java = std::make_shared<MessagesOfJava>();
  AndroidVitals::CreateJavaToEngineCallbackClass();
  AndroidVitals::CallJavaToEngineCallbackClass(7, "hello");
  AndroidVitals::DestroyJavaToEngineCallbackClass();
  AndroidVitals::CallJavaToEngineCallbackClass(8, "too late");
  const std::string log = LogCollator::Collate();
  EXPECT_NE(log.find("Handling message: 7 - hello"), std::string::npos);
  EXPECT_EQ(log.find("too late"), std::string::npos);
}

}  // namespace
}  // namespace lumaro
