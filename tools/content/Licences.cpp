#include "tools/content/Licences.h"

#include "engine/reflection/Document.h"
#include "tools/content/Files.h"

#include <fmt/format.h>

#include <algorithm>
#include <map>
#include <ranges>
#include <set>
#include <string>

namespace content {

namespace fs = std::filesystem;
using engine::Document;
using engine::Node;

namespace {

constexpr std::string_view kMit =
    R"(Permission is hereby granted, free of charge, to any person obtaining a copy of this software and
associated documentation files (the "Software"), to deal in the Software without restriction, including
without limitation the rights to use, copy, modify, merge, publish, distribute, sublicense, and/or sell
copies of the Software, and to permit persons to whom the Software is furnished to do so, subject to the
following conditions:

The above copyright notice and this permission notice shall be included in all copies or substantial
portions of the Software.

THE SOFTWARE IS PROVIDED "AS IS", WITHOUT WARRANTY OF ANY KIND, EXPRESS OR IMPLIED, INCLUDING BUT NOT
LIMITED TO THE WARRANTIES OF MERCHANTABILITY, FITNESS FOR A PARTICULAR PURPOSE AND NONINFRINGEMENT. IN NO
EVENT SHALL THE AUTHORS OR COPYRIGHT HOLDERS BE LIABLE FOR ANY CLAIM, DAMAGES OR OTHER LIABILITY, WHETHER
IN AN ACTION OF CONTRACT, TORT OR OTHERWISE, ARISING FROM, OUT OF OR IN CONNECTION WITH THE SOFTWARE OR THE
USE OR OTHER DEALINGS IN THE SOFTWARE.
)";

/// The other licence texts come from Debian's common-licenses.
std::string TextOf(std::string_view licence)
{
    return licence == "MIT" ? std::string(kMit) : ReadFile(fs::path("/usr/share/common-licenses") / licence);
}

std::string NoticeOf(const fs::path& iconSet)
{
    const Document info = std::get<Document>(Document::Parse(ReadFile(iconSet / "info.json")));
    const Node author = info.Root()["author"], licence = info.Root()["license"];
    return fmt::format("Pictures of {}, {}\nCopyright (c) {}\nLicence: {}\n\n{}", info.Root()["name"].Text(),
                       author["url"].Text(), author["name"].Text(), licence["title"].Text(),
                       TextOf(licence["spdx"].Text()));
}

/// The fields of one paragraph of a Debian copyright file. Lines of text lose their indent, and " ." is an empty line.
std::map<std::string, std::string> ReadFields(std::string_view paragraph)
{
    std::map<std::string, std::string> fields;
    std::string* field = nullptr;
    for (const auto part : std::views::split(paragraph, '\n')) {
        std::string line(part.begin(), part.end());
        if (!line.starts_with(' ')) {
            const size_t colon = std::min(line.find(':'), line.size());
            field = &fields[line.substr(0, colon)];
            line.erase(0, colon + 1);
        }
        line.erase(0, std::min(line.find_first_not_of(' '), line.size()));
        if (field)
            *field += (field->empty() ? "" : "\n") + (line == "." ? "" : line);
    }
    return fields;
}

/// The notice of what a Debian package brings into the game, without the terms of its packaging, tests and tools.
std::string NoticeOf(std::string_view what, std::string_view package)
{
    const std::string file = ReadFile(fmt::format("/usr/share/doc/{}/copyright", package));
    std::string owners, licence;
    std::map<std::string, std::string> texts; // by the licence's short name
    for (const auto part : std::views::split(std::string_view(file), std::string_view("\n\n"))) {
        auto fields = ReadFields({part.begin(), part.end()});
        const std::string& files = fields["Files"];
        const std::string name = fields["License"].substr(0, fields["License"].find('\n'));
        if (fields["License"].size() > name.size())
            texts.emplace(name, fields["License"].substr(name.size() + 1));
        if (files.empty() || files.starts_with("debian") || files.starts_with("tests") || files.starts_with("tools"))
            continue;
        if (licence.empty())
            licence = name;
        owners += "Copyright (c) " + fields["Copyright"] + "\n";
    }
    return fmt::format("{}\n{}Licence: {}\n\n{}\n", what, owners, licence, texts[licence]);
}

} // namespace

std::string CollectLicences(const fs::path& nodeModules)
{
    std::set<fs::path> iconSets;
    for (const auto& entry : fs::directory_iterator(nodeModules / "@iconify-json"))
        iconSets.insert(entry.path());
    const std::string line = "\n" + std::string(80, '-') + "\n\n";
    std::string notices =
        "This game includes third-party pictures, a font and libraries, used under the following terms.\n";
    for (const fs::path& iconSet : iconSets)
        notices += line + NoticeOf(iconSet);
    return notices + line + NoticeOf("The font Quicksand", "fonts-quicksand") + line +
           NoticeOf("Dear ImGui", "libimgui-dev") + line + NoticeOf("JSON for Modern C++", "nlohmann-json3-dev");
}

} // namespace content
