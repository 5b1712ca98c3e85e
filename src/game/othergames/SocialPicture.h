#pragma once

namespace engine {
class Texture2D;
}

namespace lumaro {

// Loads the pictures of social users.
class ImageLoader {
 public:
  virtual ~ImageLoader() = default;
  // Calls `onLoaded` on the main thread, with null if there is no picture.
  virtual void Load(const std::string& url, Callback<Texture2D*> onLoaded) = 0;
};

class WebImageLoader final : public Object, public ImageLoader {
 public:
  void Load(const std::string& url, Callback<Texture2D*> onLoaded) override;
};

// The profile picture of a social user. The device keeps it for seven days.
class SocialPicture final : public Object {
 public:
  SocialPicture(std::string cacheId, std::string url, Ref<ImageLoader> loader, bool loadNow = false);
  // Calls `bind` once with the picture, as soon as it is loaded. Until then, each call tries to load it.
  void Bind(Callback<Texture2D*> bind);
  void Load();  // ignored while the picture is being loaded
  const Ref<Texture2D>& Texture() const { return texture; }

 private:
  bool LoadCache();
  void SaveCache() const;
  void BindTexture(Texture2D* loaded);
  void TellWaiting();

  const std::string cacheFile, pictureUrl;
  const Ref<ImageLoader> loader;
  Ref<Texture2D> texture;
  std::vector<Callback<Texture2D*>> waiting;
  bool isLoading = false;
};

}  // namespace lumaro
