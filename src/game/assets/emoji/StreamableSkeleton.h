#pragma once
#include "engine/scene/SceneObject.h"
#include "game/assets/emoji/FileDetailsLoadingManager.h"
#include "model/liveopsemojiconfig.fwd.h"

namespace lumaro {

struct StreamableSkeletonData {
  Ptr<config::FileDetails> SpriteAtlasFileDetails, SpriteAtlasDataFileDetails, SkeletonJsonFileDetails;
  std::string SkinName, AnimationName, AtlasName;
};

// An animation that is downloaded as three files: a picture and two texts. The object is invisible until all of them
// are loaded.
class StreamableSkeleton final : public Component {
 public:
  enum class State { Unknown, Loading, ErrorLoadingFiles, Loaded };
  void LoadStreamableSkeleton(StreamableSkeletonData data, Callback<StreamableSkeleton*> onComplete);
  void Cleanup();  // releases the files; they are destroyed when nothing else uses them
  bool IsLoaded() const { return state == State::Loaded; }

  void OnCreated() override { SetVisible(IsLoaded()); }
  void OnDestroyed() override;

 private:
  struct File {
    Ref<EngineObject> Object;
    bool HasEnded = false;
  };
  Task<> Load(StreamableSkeletonData data, Callback<StreamableSkeleton*> onComplete);
  void Build();
  void SetVisible(bool visible);
  void OnSpriteAtlas(const Ref<FileDetailsLoader>& loader) { Take(spriteAtlas, loader); }
  void OnSpriteAtlasData(const Ref<FileDetailsLoader>& loader) { Take(spriteAtlasData, loader); }
  void OnSkeletonJson(const Ref<FileDetailsLoader>& loader) { Take(skeletonJson, loader); }
  static void Take(File& file, const Ref<FileDetailsLoader>& loader) {
    file = {loader ? loader->GetLoadedObject() : nullptr, true};
  }

  Inject<StreamableEmojiFileDetailsLoadingManager> fileDetailsLoadingManager;
  Inject<ICoroutineRunner> runner;
  Ref<Material> skeletonMaterial;
  Ref<SkeletonGraphic> skeletonGraphic;
  Ref<CanvasGroup> canvasGroup;
  StreamableSkeletonData streamableSkeletonData;
  File spriteAtlas, spriteAtlasData, skeletonJson;
  State state = State::Unknown;
  int loads = 0;  // number of started loads; it shows whether a newer load has begun

 public:
  using Authored = Fields<Component, &StreamableSkeleton::skeletonMaterial, &StreamableSkeleton::skeletonGraphic,
                          &StreamableSkeleton::canvasGroup>;
};

struct LiveOpsEmojiTemplateExtensions {
  // Returns nullopt for an emoji without skins.
  static std::optional<StreamableSkeletonData> CreateStreamableSkeletonData(
      const liveopsemojiconfig::LiveOpsEmojiTemplate* emoji);
};

}  // namespace lumaro
