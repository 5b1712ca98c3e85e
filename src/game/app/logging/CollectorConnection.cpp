#include "game/app/logging/CollectorConnection.h"

#include <curl/curl.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>
#include <cstdlib>

namespace lumaro {

static CollectorError::Cause CauseOf(CURLcode result) {
  switch (result) {
    case CURLE_OPERATION_TIMEDOUT: return CollectorError::Cause::NotConnected;
    case CURLE_PEER_FAILED_VERIFICATION: return CollectorError::Cause::NotAuthenticated;
    case CURLE_SSL_CONNECT_ERROR:
    case CURLE_SSL_CACERT_BADFILE: return CollectorError::Cause::Handshake;
    default: return CollectorError::Cause::Socket;
  }
}

static void Check(CURLcode result, const char* detail = "") {
  if (result != CURLE_OK) throw CollectorError(CauseOf(result), result, *detail ? detail : curl_easy_strerror(result));
}

static std::chrono::milliseconds PatienceWith(const CollectorAddress& collector) {
  return std::chrono::milliseconds(collector.ConnectTimeout.WholeMilliseconds());
}

CollectorConnection::CollectorConnection(const CollectorAddress& where, const std::atomic<bool>& stop)
    : address(where), giveUp(stop), curl(curl_easy_init(), &curl_easy_cleanup) {
  bool isThisMachine = address.Host == "localhost" || address.Host == "127.0.0.1" || address.Host == "::1";
  if (!address.IsSSL && !isThisMachine) throw Error("Log lines leave this machine only encrypted");
  auto set = [this](CURLoption option, auto value) { Check(curl_easy_setopt(curl.get(), option, value)); };
  char problem[CURL_ERROR_SIZE] = "";
  std::string host = address.Host.find(':') == std::string::npos ? address.Host : Concat("[", address.Host, "]");
  set(CURLOPT_URL, Concat(address.IsSSL ? "https://" : "http://", host, ":", address.Port).c_str());
  set(CURLOPT_CONNECT_ONLY, 1L);  // curl only connects and encrypts; it does not use HTTP
  set(CURLOPT_SSL_ENABLE_ALPN, 0L);
  set(CURLOPT_SSLVERSION, static_cast<long>(CURL_SSLVERSION_TLSv1_2));  // this version or a newer one
  set(CURLOPT_NOPROXY, "*");
  set(CURLOPT_QUICK_EXIT, 1L);
  set(CURLOPT_NOSIGNAL, 1L);
  set(CURLOPT_CONNECTTIMEOUT_MS, static_cast<long>(address.ConnectTimeout.WholeMilliseconds()));
  const char* trusted = address.TrustedRoots.empty() ? std::getenv("SSL_CERT_FILE") : address.TrustedRoots.c_str();
  if (trusted) set(CURLOPT_CAINFO, trusted);
  set(CURLOPT_ERRORBUFFER, problem);
  set(CURLOPT_NOPROGRESS, 0L);
  set(CURLOPT_XFERINFODATA, const_cast<std::atomic<bool>*>(&giveUp));
  set(
      CURLOPT_XFERINFOFUNCTION, +[](void* stopping, curl_off_t, curl_off_t, curl_off_t, curl_off_t) -> int {
        return *static_cast<const std::atomic<bool>*>(stopping);
      });
  CURLcode result = curl_easy_perform(curl.get());
  set(CURLOPT_ERRORBUFFER, static_cast<char*>(nullptr));
  Check(result, problem);
  curl_socket_t active = CURL_SOCKET_BAD;
  Check(curl_easy_getinfo(curl.get(), CURLINFO_ACTIVESOCKET, &active));
  socket = active;
}

void CollectorConnection::Write(std::string_view bytes) {
  using Clock = std::chrono::steady_clock;
  for (auto lastProgress = Clock::now(); !bytes.empty();) {
    std::size_t sent = 0;
    CURLcode result = curl_easy_send(curl.get(), bytes.data(), bytes.size(), &sent);
    if (result == CURLE_OK) {
      bytes.remove_prefix(sent);
      lastProgress = Clock::now();
      continue;
    }
    if (result != CURLE_AGAIN) Check(result);
    if (giveUp || Clock::now() - lastProgress > PatienceWith(address)) throw Error("The collector takes no more");
    pollfd writable{socket, POLLOUT, 0};
    poll(&writable, 1, /*milliseconds=*/100);
  }
}

void CollectorConnection::CheckOpen() {
  for (;;) {
    char ignored[256];
    std::size_t count = 0;
    CURLcode result = curl_easy_recv(curl.get(), ignored, sizeof ignored, &count);
    if (result == CURLE_AGAIN) return;
    Check(result);
    if (count == 0) throw Error("The collector has closed the connection");
  }
}

bool CollectorConnection::Finish() {
  const int connection = dup(socket);
  curl.reset();  // tells the collector that the encryption ends. The connection stays open, because of the copy.
  shutdown(connection, SHUT_WR);
  const bool isRead = WaitUntilClosed(connection);
  close(connection);
  return isRead;
}

// The collector closes the connection when it has read everything. One that leaves it open has had enough time to read.
bool CollectorConnection::WaitUntilClosed(int connection) const {
  const auto end = std::chrono::steady_clock::now() + PatienceWith(address);
  while (!giveUp && std::chrono::steady_clock::now() < end) {
    pollfd readable{connection, POLLIN, 0};
    if (poll(&readable, 1, /*milliseconds=*/100) <= 0) continue;
    char ignored[256];
    const ssize_t count = recv(connection, ignored, sizeof ignored, 0);
    if (count <= 0) return count == 0;
  }
  return !giveUp;
}

}  // namespace lumaro
