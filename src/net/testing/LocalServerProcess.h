#pragma once
#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <spawn.h>
#include <sys/wait.h>

#include <cstring>
#include <filesystem>
#include <fstream>
#include <thread>

namespace lumaro::net {

// Starts a program that lies beside this one, and collects its output. The program is killed after a quarter of an
// hour, so that it ends even if it hangs or the test has crashed.
class Program {
 public:
  Program(const std::string& command, std::string outputFile) : file(std::move(outputFile)) {
    std::filesystem::remove(file);
    const std::string folder = std::filesystem::canonical("/proc/self/exe").parent_path();
    const std::string line =
        Concat("exec timeout --foreground -s KILL 900 \"", folder, "\"/", command, " >", file, " 2>&1");
    const char* arguments[] = {"sh", "-c", line.c_str(), nullptr};
    if (posix_spawn(&id, "/bin/sh", nullptr, nullptr, const_cast<char**>(arguments), environ) != 0)
      throw Error("Cannot start " + command);
  }
  ~Program() { Stop(); }

  bool Runs() { return id != 0 && !Reap(WNOHANG); }
  int Wait() {
    if (id != 0) Reap(0);
    return WIFEXITED(status) ? WEXITSTATUS(status) : -1;
  }
  int Stop() {
    if (id != 0) kill(id, SIGTERM);
    return Wait();
  }
  std::string Output() const {
    std::ifstream stream(file);
    return {std::istreambuf_iterator(stream), {}};
  }
  testing::AssertionResult Said(std::string_view text) const {
    return Output().find(text) != std::string::npos
               ? testing::AssertionSuccess() << Output()
               : testing::AssertionFailure() << Output();
  }
  // Fails if the program ends without writing this text.
  testing::AssertionResult WaitFor(std::string_view text) {
    while (!Said(text) && Runs()) std::this_thread::sleep_for(std::chrono::milliseconds(20));
    return Said(text);
  }

 private:
  bool Reap(int options) {
    if (waitpid(id, &status, options) == id) id = 0;
    return id == 0;
  }
  const std::string file;
  pid_t id = 0;
  int status = 0;
};

// The local game server, on free ports. Its clock follows games whose time runs faster.
class LocalServerProcess : public Program {
 public:
  explicit LocalServerProcess(const std::string& folder, std::string_view options = "")
      : Program(Concat("localserver --follow-clients --port 0 --web-port 0 --data ", folder, "/server ", options),
                folder + "/server.log") {
    const bool isListening = WaitFor(", web on ");
    const std::string output = Output();
    const char* greeting = std::strstr(output.c_str(), "Listening on ");
    if (!isListening || std::sscanf(greeting, "Listening on 127.0.0.1:%d, web on 127.0.0.1:%d", &port, &webPort) != 2)
      throw Error(output);
  }
  int Port() const { return port; }
  std::string Address() const { return Concat("127.0.0.1:", port); }
  std::string Ports() const { return Concat(" --port ", port, " --web-port ", webPort); }  // to start it there again
  std::string WebAddress() const { return Concat("127.0.0.1:", webPort); }

  // Control("refuse?service=gameservice&call=ExecuteAudit")
  void Control(std::string_view wish) const {
    const std::string request =
        Concat("POST /control/", wish, " HTTP/1.1\r\nContent-Length: 0\r\nConnection: close\r\n\r\n");
    const sockaddr_in address{AF_INET, htons(webPort), {htonl(INADDR_LOOPBACK)}, {}};
    const int line = socket(AF_INET, SOCK_STREAM, 0);
    std::string answer;
    char some[1024];
    if (connect(line, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0 &&
        write(line, request.data(), request.size()) > 0)
      for (ssize_t count; (count = read(line, some, sizeof some)) > 0;) answer.append(some, count);
    close(line);
    if (!answer.starts_with("HTTP/1.1 200")) throw Error(Concat(wish, ": ", answer));
  }

 private:
  int port = 0, webPort = 0;
};

}  // namespace lumaro::net
