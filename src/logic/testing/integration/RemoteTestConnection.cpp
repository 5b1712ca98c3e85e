#include "logic/testing/integration/RemoteTestConnection.h"

#include <curl/curl.h>
#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <iostream>
#include <thread>

namespace lumaro::logic {

static constexpr int kAttempts = 4;
static constexpr std::chrono::seconds kPause(1);

RemoteTestConnection::RemoteTestConnection(VexorRemoteIntegrationTestSettings given) : settings(std::move(given)) {
  if (settings.RemoteExePath.empty()) return;
  std::cout << "Starting test server: " << settings.RemoteExePath << "  url: " << settings.RemoteUrl << std::endl;
  output.reset(std::tmpfile());
  errors.reset(std::tmpfile());
  if (!output || !errors) throw Error("No temporary file for the test server's output");

  posix_spawn_file_actions_t streams;
  posix_spawn_file_actions_init(&streams);
  posix_spawn_file_actions_adddup2(&streams, fileno(output.get()), STDOUT_FILENO);
  posix_spawn_file_actions_adddup2(&streams, fileno(errors.get()), STDERR_FILENO);
  char* const arguments[] = {settings.RemoteExePath.data(), settings.RemoteUrl.data(), nullptr};
  const int failure = posix_spawn(&process, arguments[0], &streams, nullptr, arguments, environ);
  posix_spawn_file_actions_destroy(&streams);
  if (failure != 0) throw Error("Cannot start " + settings.RemoteExePath);
  std::this_thread::sleep_for(kPause);
}

RemoteTestConnection::~RemoteTestConnection() {
  if (process == 0) return;
  kill(process, SIGKILL);
  waitpid(process, nullptr, 0);
}

static std::size_t AppendToAnswer(const char* bytes, std::size_t, std::size_t count, void* to) {
  std::string& answer = *static_cast<std::string*>(to);
  if (answer.size() + count > kLargestRemoteTestBody) return 0;  // ends the transfer
  answer.append(bytes, count);
  return count;
}

// Tries again only if the connection could not be opened, because a command must not run twice.
std::string RemoteTestConnection::Post(const std::string& body) const {
  const std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> curl(curl_easy_init(), curl_easy_cleanup);
  const std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> headers(
      curl_slist_append(nullptr, "Expect:"), curl_slist_free_all);
  std::string answer;
  curl_easy_setopt(curl.get(), CURLOPT_URL, settings.RemoteUrl.c_str());
  curl_easy_setopt(curl.get(), CURLOPT_NOPROXY, "*");
  curl_easy_setopt(curl.get(), CURLOPT_TIMEOUT, 60L);
  curl_easy_setopt(curl.get(), CURLOPT_HTTPHEADER, headers.get());
  curl_easy_setopt(curl.get(), CURLOPT_POSTFIELDS, body.c_str());  // sent as application/x-www-form-urlencoded
  curl_easy_setopt(curl.get(), CURLOPT_WRITEFUNCTION, AppendToAnswer);
  curl_easy_setopt(curl.get(), CURLOPT_WRITEDATA, &answer);
  for (int attempt = 1;; ++attempt) {
    const CURLcode result = curl_easy_perform(curl.get());
    if (result == CURLE_OK) return answer;
    if (result != CURLE_COULDNT_CONNECT || attempt == kAttempts) throw Error(curl_easy_strerror(result));
    std::cout << "GetRequestStream error in attempt " << attempt << " - " << curl_easy_strerror(result) << std::endl;
    std::this_thread::sleep_for(kPause);
  }
}

static std::string ReadFromStart(std::FILE* file) {
  std::string text;
  char piece[4096];
  for (ssize_t count; (count = pread(fileno(file), piece, sizeof piece, off_t(text.size()))) > 0;)
    text.append(piece, std::size_t(count));
  return text;
}

VexorRemoteIntegrationTestResponse RemoteTestConnection::SendAndGetResponse(
    const VexorRemoteIntegrationTestRequest& request) {
  const std::string answer = Post(request.ToJson());
  if (answer.starts_with('{')) return VexorRemoteIntegrationTestResponse::FromJson(answer);
  if (!answer.empty()) throw Error("Unknown response, expecting json but received: " + answer);
  if (process != 0) {
    if (const std::string complaints = ReadFromStart(errors.get()); !complaints.empty())
      throw Error(
          "Error in HTTP server (if you don't see useful info below, try look in other failed tests because other "
          "failed tests may cause http server to get into a bad state)\n" +
          complaints);
    std::cout << ReadFromStart(output.get());
  }
  throw Error("No HTTP response. See errors in log.");
}

}  // namespace lumaro::logic
