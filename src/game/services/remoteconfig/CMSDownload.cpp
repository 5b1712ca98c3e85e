#include "game/services/remoteconfig/CMSDownload.h"

#include "core/random/QVRandom.h"
#include "core/time/Clock.h"
#include "engine/app/WebRequest.h"
#include "game/services/remoteconfig/CmsRecords.h"
#include "net/transport/NetworkUtils.h"

namespace lumaro::CMSDownload {

// The first attempt ends after this silence, because its connection may have died without a word. Further attempts are
// patient, because on a slow line the file may wait behind others.
static constexpr int kFirstSecondsWithoutData = 8;

static std::optional<Bytes> Unpacked(const std::string& url, Bytes body) {
  if (!std::string_view(url).substr(0, url.find_first_of("?#")).ends_with(".gz")) return body;
  try {
    return net::NetworkUtils::Decompress(body);
  } catch (const Error& error) {
    Logger::InfoCh(kCmsChannel, "decompression failed", error.what());
    return {};
  }
}

Task<std::optional<Bytes>> Fetch(std::string url, DownloadSettings settings) {
  // Local files are not allowed.
  if (!url.starts_with("https://") && !url.starts_with("http://")) co_return std::nullopt;
  const DateTime deadline = SystemClock::Read() + TimeSpan::FromSeconds(settings.TimeoutSecs);
  for (int attempt = 1; attempt <= settings.Attempts; ++attempt) {
    if (attempt > 1) co_await Wait(settings.RetrySecs * attempt + QVRandom::Shared().Range(0.f, 1.f));
    const double secondsLeft = (deadline - SystemClock::Read()).TotalSeconds();
    if (secondsLeft < 0) break;
    const int timeout = std::max(1, static_cast<int>(secondsLeft));
    const int patience = attempt == 1 ? kFirstSecondsWithoutData : timeout;
    const Ref<WebRequest> answer = WebRequest::Send(url, {.timeoutSeconds = timeout, .secondsWithoutData = patience});
    const WebRequest::AbortWhenLeft abort(answer);
    co_await answer;
    if (answer->result != RequestResult::Success || answer->status != 200)
      Logger::InfoCh(kCmsChannel, "download failed", url, answer->status, answer->error);
    else if (answer->body.empty()) Logger::InfoCh(kCmsChannel, "download failed", url, "No bytes");
    else co_return Unpacked(url, std::move(answer->body));
  }
  co_return std::nullopt;
}

}  // namespace lumaro::CMSDownload
