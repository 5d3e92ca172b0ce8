#include "tools/content/Licences.h"

#include "engine/reflection/Document.h"
#include "tools/content/Files.h"

#include <fmt/format.h>

#include <set>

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

} // namespace

std::string CollectLicences(const fs::path& nodeModules)
{
    std::set<fs::path> iconSets;
    for (const auto& entry : fs::directory_iterator(nodeModules / "@iconify-json"))
        iconSets.insert(entry.path());
    const std::string line = "\n" + std::string(80, '-') + "\n\n";
    std::string notices = "This game includes third-party pictures and fonts, used under the following terms.\n";
    for (const fs::path& iconSet : iconSets)
        notices += line + NoticeOf(iconSet);
    return notices + line + "Font:\n\n" + ReadFile("/usr/share/doc/fonts-quicksand/copyright");
}

} // namespace content
