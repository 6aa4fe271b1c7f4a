#pragma once

#include <cstdio>
#include <filesystem>
#include <string>

namespace orvane::test {

// One of the real programs, run without a display. It is ended with this, unless it has been waited for.
class Program {
public:
    static constexpr int patience = 600; // Seconds. A program that takes longer is ended, and fails.

    // A relative path begins beside the tests.
    Program(const std::filesystem::path& path, const std::string& arguments);
    ~Program();

    int Wait();
    void Kill(); // Without a chance to say goodbye.

    FILE* output = nullptr;

private:
    int process = 0;
};

} // namespace orvane::test
