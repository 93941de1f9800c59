#pragma once

#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <memory>
#include <string>

/// An https server on this machine, with a certificate that nobody has heard of. `visits` connections end it.
class SecureServer
{
public:
    SecureServer(const std::string& folder, int visits) : certificate(folder + "server.pem")
    {
        const std::string key = folder + "key.pem";
        const std::string make =
            "openssl req -x509 -newkey ec -pkeyopt ec_paramgen_curve:prime256v1 -nodes -subj /CN=server"
            " -addext subjectAltName=IP:127.0.0.1 -keyout " +
            key + " -out " + certificate + " 2>&1";
        Process(popen(make.c_str(), "r"), pclose).reset(); // waits for it
        const std::string serve = "timeout 60 openssl s_server -www -accept 127.0.0.1:0 -naccept " +
                                  std::to_string(visits) + " -key " + key + " -cert " + certificate + " 2>&1";
        mProcess.reset(popen(serve.c_str(), "r"));
        char line[200] = "";
        while (!std::strstr(line, "ACCEPT"))
            if (!std::fgets(line, sizeof(line), mProcess.get()))
                return;
        address = "https://127.0.0.1:" + std::to_string(std::atoi(std::strrchr(line, ':') + 1)) + "/";
    }

    std::string certificate; // its file
    std::string address;     // empty when it couldn't start

private:
    using Process = std::unique_ptr<FILE, int (*)(FILE*)>;
    Process mProcess{nullptr, pclose};
};
