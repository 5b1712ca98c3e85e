#pragma once
#include "game/assets/images/IStreamableImageController.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"

namespace lumaro {

// Returns the part of the texture that a downloaded picture uses.
Rect UVRect(const imagestreaming::StreamableImage& image);
bool HasAspectRatioDefined(const imagestreaming::StreamableImage& image);
float AspectRatio(const imagestreaming::StreamableImage& image);  // width divided by height; 2 when it is unknown

// The base of components that show a picture from a web server. They show nothing until the picture is loaded, or when
// it cannot be loaded.
class StreamedPicture : public Component {
 public:
  void Load(const Ptr<imagestreaming::StreamableImage>& image);
  void Cleanup();
  void OnDestroyed() override { Cleanup(); }

 protected:
  virtual void Prepare() {}  // called when loading begins
  // Null shows nothing; returns false when there is no component for the picture.
  virtual bool Show(const Ref<Texture2D>& texture) = 0;
  virtual void Complete() {}  // called when the picture is shown or could not be loaded
  StreamableImageControllerSettings Settings() const { return streamableImageController->GetSettings(); }
  bool HasStartedLoading() const { return hasStartedLoading; }
  bool HadToWait() const { return !isRequesting; }  // false in Show if the picture was still in memory
  const Ptr<imagestreaming::StreamableImage>& Picture() const { return streamableImage; }

 private:
  void OnImageLoad(Ref<Texture2D> texture);
  void SetState(bool isLoading, bool isBroken, bool isLoaded);

  Inject<IStreamableImageController> streamableImageController{optional};  // must exist when Load is called
  Ref<FlowMultiToggle> state;  // can have the states "IsLoading", "IsBroken" and "IsLoaded"
  Ptr<imagestreaming::StreamableImage> streamableImage;
  bool hasStartedLoading = false, isRequesting = false;
  bool hasFailed = false;  // the next Load tries again, because the network may be back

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
  Ref<AspectRatioFitter> aspectRatioFitter;  // optional
  ClampOverride clampOverride = ClampOverride::None;

 public:
  using Authored = Fields<StreamedPicture, &StreamableImageUI::rawImage, &StreamableImageUI::aspectRatioFitter,
                          &StreamableImageUI::clampOverride>;
};

}  // namespace lumaro
