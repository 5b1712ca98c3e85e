#include "game/othergames/SocialPicture.h"

#include <filesystem>

#include "core/storage/Files.h"
#include "engine/app/Application.h"
#include "engine/app/WebRequest.h"
#include "engine/render/Texture2D.h"
#include "game/services/login/userservice/LoginRecords.h"
#include "net/ProtoItemFilePersistence.h"

namespace lumaro {

static constexpr std::chrono::hours CacheExpiry(7 * 24);

static Task<> LoadFromWeb(std::string url, Callback<Texture2D*> onLoaded) {
  const Ref<WebRequest> answer = co_await WebRequest::Send(url);
  onLoaded(answer->result == RequestResult::Success ? Texture2D::Read(answer->body).get() : nullptr);
}

void WebImageLoader::Load(const std::string& url, Callback<Texture2D*> onLoaded) {
  StartAsync(LoadFromWeb(url, std::move(onLoaded)));
}

SocialPicture::SocialPicture(std::string cacheId, std::string url, Ref<ImageLoader> loader, bool loadNow)
    : cacheFile(Concat(Application::TemporaryCachePath(), "/sp-", net::ProtoItemFiles::AsFileName(cacheId))),
      pictureUrl(std::move(url)),
      loader(std::move(loader)) {
  if (loadNow) Load();
}

void SocialPicture::Bind(Callback<Texture2D*> bind) {
  if (texture) return bind(texture.get());
  waiting.push_back(std::move(bind));
  Load();
}

void SocialPicture::Load() {
  if (isLoading) return;
  isLoading = true;
  if (LoadCache()) return TellWaiting();
  loader->Load(pictureUrl, {this, &SocialPicture::BindTexture});
}

void SocialPicture::BindTexture(Texture2D* loaded) {
  texture = loaded;
  if (texture) SaveCache();
  TellWaiting();
}

void SocialPicture::TellWaiting() {
  isLoading = false;
  if (!texture) return;  // the callbacks wait for the next attempt
  const auto told = std::exchange(waiting, {});
  for (const Callback<Texture2D*>& bind : told) bind(texture.get());
}

bool SocialPicture::LoadCache() {
  std::error_code missing;
  const auto written = std::filesystem::last_write_time(cacheFile, missing);
  if (missing || std::filesystem::file_time_type::clock::now() - written >= CacheExpiry) return false;
  try {
    const Ref<Texture2D> cached = Texture2D::Create(1, 1);
    if (cached->Load(ReadFile(cacheFile).value())) texture = cached;
  } catch (const std::exception& error) {
    Logger::WarnCh(kLoginChannel, "Failed to load cached picture", error.what());
  }
  return bool(texture);
}

void SocialPicture::SaveCache() const {
  try {
    WriteFile(cacheFile, texture->EncodePng());
  } catch (const std::exception& error) {
    Logger::WarnCh(kLoginChannel, "Failed to save cached picture", error.what());
  }
}

}  // namespace lumaro
