#pragma once
#include "game/ui/images/StreamedPicture.h"

namespace lumaro {

// Shows a picture from a web server on an object in the scene. The object gets the proportions of the picture.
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
