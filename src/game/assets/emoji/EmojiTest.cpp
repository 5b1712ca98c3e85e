#include <gtest/gtest.h>

#include <thread>

#include "core/injection/DiInjector.h"
#include "engine/app/Application.h"
#include "engine/app/HttpServerForTests.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/assets/SkeletonGraphic.h"
#include "engine/loop/FrameLoop.h"
#include "engine/render/Texture2D.h"
#include "engine/ui/CanvasGroup.h"
#include "game/app/contexts/DiContext.h"
#include "game/app/contexts/DiEngineExtensions.h"
#include "game/assets/emoji/StreamableEmoji.h"
#include "model/config/common.h"

namespace lumaro {

static constexpr auto kSkeleton =
    R"({"bones": [{"name": "body"}], "slots": [{"name": "body", "bone": "body", "shows": "body"}],
  "skins": {"cat": {"body": {"body": {"piece": "body"}}}}, "animations": {"wave": {"bones": {"body": {"turn": [[0, 0], [1, 90]]}}}}})";
static constexpr auto kEmoji =
    R"({"components": [{"type": "StreamableEmoji", "fields": {"skeletonTemplate": "@Skeleton"}}], "children": [
  {"name": "Skeleton", "active": false, "components": [{"type": "CanvasGroup"}, {"type": "SkeletonGraphic"},
    {"type": "StreamableSkeleton", "fields": {"skeletonGraphic": "@Skeleton", "canvasGroup": "@Skeleton"}}]}]})";

struct EmojiServices final : DiInstaller {
  void InstallTo(DiEngineContainer& container) override {
    container.Bind<ICoroutineRunner>().From<TaskRunner>();
    container.BindWithId<IFileStorage>(StreamableEmojiFileDetailsLoadingManager::StreamableEmojiStorage)
        .FromInstance(New<FileStorage>(Application::PersistentDataPath() + "/streamableemojis"));
    container.Bind<StreamableEmojiFileDetailsLoadingManager>();
  }
};

class EmojiTest : public testing::Test {
 protected:
  EmojiTest() {
    RegisterComponents<StreamableEmoji, StreamableSkeleton, SkeletonGraphic, CanvasGroup>();

    skeleton->id = wave->id = 1;
    skeleton->Skins = {"cat"};
    skeleton->SpriteAtlas = File("cat.png");
    skeleton->SpriteAtlasTxt = File("cat.txt");
    skeleton->Json = File("cat.json");
    wave->animation = "wave";
    wave->set_emojiSkeletonTemplate(skeleton.get());
  }

  Ptr<config::FileDetails> File(const std::string& id) const {
    auto file = New<config::FileDetails>();
    file->id = id;
    file->url = server.Address() + "/" + id;
    return file;
  }
  StreamableEmoji* Show() {
    std::vector<TemplateProblem> problems;
    Ref<SceneObject> original = ObjectTemplate::Read(kEmoji, "emoji", problems);
    for (const TemplateProblem& problem : problems) ADD_FAILURE() << problem.line << problem.message;
    auto* emoji = Instantiate(*context->Container()->Resolve<DiInjector>(), original)->GetComponent<StreamableEmoji>();
    emoji->Setup(wave);
    return emoji;
  }
  static void WaitFor(const StreamableEmoji* emoji, StreamableEmoji::State state) {
    for (int frame = 0; emoji->LoadState() == StreamableEmoji::State::Loading && frame < 60'000; ++frame) {
      FrameLoop::Tick(0.001f);
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_EQ(emoji->LoadState(), state);
  }

  const std::vector<std::uint8_t> picture = Texture2D::Create(4, 4)->EncodePng();
  HttpServerForTests server{[this](const std::string& path) {
    if (path == "/cat.txt") return HttpServerForTests::Answer("body 0 0 4 4");
    if (path == "/cat.json") return HttpServerForTests::Answer(kSkeleton);
    if (path == "/cat.png")
      return HttpServerForTests::Answer({reinterpret_cast<const char*>(picture.data()), picture.size()});
    return HttpServerForTests::Answer("", "404 Not Found");
  }};
  Ptr<liveopsemojiconfig::LiveOpsEmojiTemplate> wave = New<liveopsemojiconfig::LiveOpsEmojiTemplate>();
  Ptr<liveopsemojiconfig::LiveOpsEmojiSkeletonTemplate> skeleton =
      New<liveopsemojiconfig::LiveOpsEmojiSkeletonTemplate>();
  DiContext* context = DiContext::Create<DiContext>("emojis", {New<EmojiServices>()});
};

TEST_F(EmojiTest, ItsFilesAreSharedAndKept) {
  using State = StreamableEmoji::State;
  StreamableEmoji *first = Show(), *second = Show();
  WaitFor(first, State::Loaded);
  WaitFor(second, State::Loaded);
  EXPECT_EQ(server.Requests().size(), 3u);
  auto* shown = first->GetComponentInChildren<SkeletonGraphic>();  // the template itself is inactive
  Ref<Texture> texture = shown->MainTexture();
  EXPECT_EQ(shown->GetComponent<CanvasGroup>()->Alpha(), 1);
  first->Cleanup();
  EXPECT_TRUE(texture) << "the other needs it";
  EXPECT_EQ(shown->GetComponent<CanvasGroup>()->Alpha(), 0);
  Destroy(second->Owner());
  FrameLoop::Tick(0.1f);
  EXPECT_FALSE(texture);
  WaitFor(Show(), State::Loaded);
  EXPECT_EQ(server.Requests().size(), 3u) << "they are on the device";
}

TEST_F(EmojiTest, WhatIsNotWholeIsNotShown) {
  using State = StreamableEmoji::State;
  const struct {
    void (*damage)(liveopsemojiconfig::LiveOpsEmojiSkeletonTemplate&);
    std::size_t requests;
    const char* why;
  } cases[] = {
      {[](auto& all) {
         all.Json->id = "dog.json";
         all.Json->url += "x";
       },
       3, "not there, after three times"},
      {[](auto& all) { all.Json->crc = 1; }, 3, "another checksum"},
      {[](auto& all) { all.Json->url = "cat.json"; }, 0, "no address"},
      {[](auto& all) { all.Json->id = "../cat.json"; }, 0, "a name that leads away"},
      {[](auto& all) { all.Json = nullptr; }, 0, "no file"},
      {[](auto& all) { all.Skins.clear(); }, 0, "no skin"}};
  for (const auto& each : cases) {
    skeleton->Skins = {"cat"};
    skeleton->Json = File("cat.json");
    each.damage(*skeleton);
    const std::string path = "/cat.json";
    auto requests = [&] {
      return static_cast<std::size_t>(
          std::ranges::count_if(server.Requests(), [&](const std::string& one) { return one.starts_with(path); }));
    };
    const std::size_t before = requests();
    StreamableEmoji* emoji = Show();
    WaitFor(emoji, State::Error);
    EXPECT_EQ(requests() - before, each.requests) << each.why;
    DestroyImmediate(emoji->Owner());
  }
}

}  // namespace lumaro
