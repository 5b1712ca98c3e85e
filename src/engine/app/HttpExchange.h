#pragma once
#include <atomic>

#include "engine/app/WebRequest.h"

namespace engine {

// One exchange between the main thread, which asks, and the network's thread, which moves the bytes.
struct HttpExchange {
  std::string url;
  WebRequestOptions options;

  std::atomic<bool> aborted = false;
  std::atomic<float> progress = 0;

  // Only the network's thread writes them, before it sets done.
  RequestResult result = RequestResult::InProgress;
  int status = 0;
  std::string error;
  std::vector<std::uint8_t> body;
  std::vector<std::pair<std::string, std::string>> headers;
  std::atomic<bool> done = false;
};

void BeginHttpExchange(std::shared_ptr<HttpExchange> exchange);

}  // namespace engine
