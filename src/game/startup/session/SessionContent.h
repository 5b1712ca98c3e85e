#pragma once

namespace lumaro {

class CMSManager;
class ErrorHandling;
class GameDrovikAssetLoader;
class SessionStartupCoroutineRunner;
struct CMSError;

// The second step of a session: gets the content that the server has, so that both run the rules on the same.
class SessionContent final : public Object {
 public:
  Task<bool> DownloadCMS(Ref<CMSManager> cmsManager);  // false: the failure has already ended the session

 private:
  void OnError(const CMSError& error);
  void ApplyAssetsPatch();

  Inject<SessionStartupCoroutineRunner> sessionStartupCoroutineRunner;
  Inject<ErrorHandling> errors;
  Inject<GameDrovikAssetLoader> assetLoader;
};

}  // namespace lumaro
