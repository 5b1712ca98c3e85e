#pragma once
#include <netinet/in.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <mutex>
#include <thread>

namespace engine {

// A web server on this machine, for tests. It can also send incomplete answers.
//   HttpServerForTests server([](const std::string& path) { return HttpServerForTests::Answer("hello"); });
//   WebRequest::Send(server.Address() + "/greeting")
class HttpServerForTests {
 public:
  using Handler = std::function<std::string(const std::string& path)>;  // called on the server's thread

  explicit HttpServerForTests(Handler answer) : handler(std::move(answer)), listener(socket(AF_INET, SOCK_STREAM, 0)) {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    if (bind(listener, reinterpret_cast<sockaddr*>(&address), size) != 0 || listen(listener, 16) != 0)
      throw Error("No port for the test server");
    getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
    port = ntohs(address.sin_port);
    thread = std::thread([this] { Serve(); });
  }
  HttpServerForTests(const HttpServerForTests&) = delete;
  ~HttpServerForTests() {
    ending = true;
    thread.join();
    close(listener);
  }

  std::string Address() const { return Concat("http://127.0.0.1:", port); }
  std::vector<std::string> Requests() const {  // the requested paths, in their order
    std::lock_guard lock(mutex);
    return requests;
  }
  std::size_t FirstByte() const { return firstByte; }  // of the part that the latest request asked for; 0: everything
  static std::string Answer(std::string_view body, std::string_view status = "200 OK") {
    return Concat("HTTP/1.1 ", status, "\r\nContent-Length: ", body.size(), "\r\nConnection: close\r\n\r\n", body);
  }

 private:
  void Serve() {
    while (!ending) {
      pollfd waiting{listener, POLLIN, 0};
      if (poll(&waiting, 1, 20) != 1) continue;
      const int client = accept(listener, nullptr, nullptr);
      std::string request;
      char part[4096];
      for (ssize_t got = 1; got > 0 && request.find("\r\n\r\n") == request.npos;) {
        got = recv(client, part, sizeof part, 0);
        if (got > 0) request.append(part, static_cast<std::size_t>(got));
      }
      const std::size_t start = request.find(' ') + 1;
      const std::string path = request.substr(start, request.find(' ', start) - start);
      {
        std::lock_guard lock(mutex);
        requests.push_back(path);
      }
      constexpr std::string_view kRange = "\r\nRange: bytes=";
      const std::size_t range = request.find(kRange);
      firstByte = range == request.npos ? 0 : std::stoul(request.substr(range + kRange.size()));
      const std::string answer = handler(path);
      for (std::size_t sent = 0; sent < answer.size();) {
        const ssize_t now = send(client, answer.data() + sent, answer.size() - sent, MSG_NOSIGNAL);
        if (now <= 0) break;
        sent += static_cast<std::size_t>(now);
      }
      close(client);
    }
  }

  Handler handler;
  int listener;
  int port = 0;
  std::atomic<bool> ending = false;
  std::atomic<std::size_t> firstByte = 0;
  mutable std::mutex mutex;
  std::vector<std::string> requests;
  std::thread thread;
};

}  // namespace engine
