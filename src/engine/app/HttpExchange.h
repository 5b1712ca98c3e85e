#pragma once
#include <atomic>

#include "engine/app/WebRequest.h"

namespace engine {

// One HTTP exchange. The main thread creates it, and the network thread sends and receives the data.
struct HttpExchange {
  std::string url;
  WebRequestOptions options;

  std::atomic<bool> aborted = false;
  std::atomic<float> progress = 0;

  // The network thread writes these members before it sets `done`. After that, the main thread reads them.
  RequestResult result = RequestResult::InProgress;
  int status = 0;
  std::string error;
  std::vector<std::uint8_t> body;
  std::vector<std::pair<std::string, std::string>> headers;
  std::atomic<bool> done = false;
};

void BeginHttpExchange(std::shared_ptr<HttpExchange> exchange);
void EndHttpExchange(HttpExchange& exchange);  // aborts it, and waits until the network thread has left it
bool IsAnyHttpExchangeRunning();

}  // namespace engine
