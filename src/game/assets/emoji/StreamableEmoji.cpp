#include "game/assets/emoji/StreamableEmoji.h"

#include "game/app/contexts/DiEngineExtensions.h"

namespace lumaro {

void StreamableEmoji::Setup(Emoji emoji, Callback<StreamableEmoji*> whenComplete, Callback<Emoji> whenSelected) {
  if (activeStreamableSkeleton) Destroy(activeStreamableSkeleton->Owner());
  activeStreamableSkeleton = nullptr;
  if (skeletonTemplate) {
    activeStreamableSkeleton = Instantiate(*injector, skeletonTemplate, skeletonTemplate->Placement()->Parent());
    activeStreamableSkeleton->Owner()->SetActive(true);
  }
  liveOpsEmojiTemplate = std::move(emoji);
  onComplete = std::move(whenComplete);
  onSelected = std::move(whenSelected);
  state = State::Error;
  if (!liveOpsEmojiTemplate || !activeStreamableSkeleton) return;
  state = State::Loading;
  auto data = LiveOpsEmojiTemplateExtensions::CreateStreamableSkeletonData(liveOpsEmojiTemplate.get());
  activeStreamableSkeleton->LoadStreamableSkeleton(
      data.value_or(StreamableSkeletonData()), {this, &StreamableEmoji::OnStreamableSkeletonLoadComplete});
}

void StreamableEmoji::OnStreamableSkeletonLoadComplete(StreamableSkeleton* skeleton) {
  if (skeleton != activeStreamableSkeleton.get()) return;
  state = skeleton->IsLoaded() ? State::Loaded : State::Error;
  if (onComplete) onComplete(this);
}

void StreamableEmoji::Cleanup() {
  if (activeStreamableSkeleton) activeStreamableSkeleton->Cleanup();
}

}  // namespace lumaro
