#pragma once
#include "game/assets/images/IStreamableImageController.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"

namespace lumaro {

// Which part of its texture a streamed picture is, and its proportions.
Rect UVRect(const imagestreaming::StreamableImage& image);
bool HasAspectRatioDefined(const imagestreaming::StreamableImage& image);
float AspectRatio(const imagestreaming::StreamableImage& image);  // width over height; 2 where nothing tells it

// Shows a picture of a web server once it has come; until then, and when it cannot be had, nothing.
class StreamedPicture : public Component {
 public:
  void Load(const Ptr<imagestreaming::StreamableImage>& image);
  void Cleanup();
  void OnDestroyed() override { Cleanup(); }

 protected:
  virtual void Prepare() {}                              // its load begins
  virtual bool Show(const Ref<Texture2D>& texture) = 0;  // none: nothing. False: there is no place for it
  virtual void Complete() {}                             // it is shown, or could not be
  StreamableImageControllerSettings Settings() const { return streamableImageController->GetSettings(); }
  bool HasStartedLoading() const { return hasStartedLoading; }
  const Ptr<imagestreaming::StreamableImage>& Picture() const { return streamableImage; }

 private:
  void OnImageLoad(Ref<Texture2D> texture);
  void SetState(bool isLoading, bool isBroken, bool isLoaded);

  Inject<IStreamableImageController> streamableImageController{optional};  // needed from the first Load on
  Ref<FlowMultiToggle> state;  // may have "IsLoading", "IsBroken" and "IsLoaded"
  Ptr<imagestreaming::StreamableImage> streamableImage;
  bool hasStartedLoading = false;

 public:
  using Authored = Fields<Component, &StreamedPicture::state>;
};

class StreamableImageUI final : public StreamedPicture {
 public:
  enum class ClampOverride { None, Repeat, Clamp, Mirror, MirrorOnce };
  Signal<StreamableImageUI*> OnImageLoadComplete;
  void OnCreated() override;

 private:
  void Prepare() override;
  bool Show(const Ref<Texture2D>& texture) override;
  void Complete() override { OnImageLoadComplete.Dispatch(this); }

  Ref<RawImage> rawImage;
  Ref<AspectRatioFitter> aspectRatioFitter;  // may be missing
  ClampOverride clampOverride = ClampOverride::None;

 public:
  using Authored = Fields<StreamedPicture, &StreamableImageUI::rawImage, &StreamableImageUI::aspectRatioFitter,
                          &StreamableImageUI::clampOverride>;
};

// On an object of the scene, which takes the picture's proportions.
class StreamableImageRendererLoader final : public StreamedPicture {
 public:
  const Ref<lumaro::Renderer>& Renderer() const { return renderer; }
  void OnCreated() override;

 private:
  bool Show(const Ref<Texture2D>& texture) override;
  Ref<lumaro::Renderer> renderer;
  Vec3 scale{1, 1, 1};

 public:
  using Authored = Fields<StreamedPicture, &StreamableImageRendererLoader::renderer>;
};

}  // namespace lumaro
