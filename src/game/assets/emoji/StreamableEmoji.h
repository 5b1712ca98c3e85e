#pragma once
#include "core/injection/DiInjector.h"
#include "game/assets/emoji/StreamableSkeleton.h"
#include "model/liveopsemojiconfig.h"

namespace lumaro {

// Shows an emoji. Each call of Setup creates a new copy of the skeleton template.
class StreamableEmoji final : public Component {
 public:
  enum class State { Unknown, Loading, Error, Loaded };
  using Emoji = Ptr<liveopsemojiconfig::LiveOpsEmojiTemplate>;

  void Setup(Emoji emoji, Callback<StreamableEmoji*> whenComplete = {}, Callback<Emoji> whenSelected = {});
  void Cleanup();
  void ToggleAnimating() { Logger::Info("Not implemented ToggleAnimating on StreamableEmoji"); }
  const Emoji& LiveOpsEmojiTemplate() const { return liveOpsEmojiTemplate; }
  State LoadState() const { return state; }
  void OnDestroyed() override { Cleanup(); }

 private:
  void OnStreamableSkeletonLoadComplete(StreamableSkeleton* skeleton);

  Inject<DiInjector> injector;
  Ref<StreamableSkeleton> skeletonTemplate;
  Ref<StreamableSkeleton> activeStreamableSkeleton;
  Emoji liveOpsEmojiTemplate;
  State state = State::Unknown;
  Callback<StreamableEmoji*> onComplete;
  Callback<Emoji> onSelected;  // only stored here, for a button that uses this emoji

 public:
  using Authored = Fields<Component, &StreamableEmoji::skeletonTemplate>;
};

}  // namespace lumaro
