#pragma once

namespace lumaro {

class CMSManager;
class ErrorHandling;
class GameDrovikAssetLoader;
class SessionStartupCoroutineRunner;
struct CMSError;

// The second step of a session start: downloads the server's content, so that the game and the server use the same.
class SessionContent final : public Object {
 public:
  Task<bool> DownloadCMS(Ref<CMSManager> cmsManager);  // false: the download has failed, and an error is already shown

 private:
  void OnFirstError(const CMSError& error);
  void OnError(const CMSError& error);
  void ApplyAssetsPatch();

  Inject<SessionStartupCoroutineRunner> sessionStartupCoroutineRunner;
  Inject<ErrorHandling> errors;
  Inject<GameDrovikAssetLoader> assetLoader;
  bool isListOld = false;
};

}  // namespace lumaro
