#pragma once
#include <functional>

#include "engine/Label.h"

namespace engine {

/// Within an edit box: shows the codes in its text as the pictures that they stand for.
///
///     addNew<EditPictures>(box, findFaces);
class EditPictures : public Node {
public:
    struct Code {
        std::size_t at, length;
        std::string picture;
    };
    /// The codes in a text, in their order.
    using Find = std::function<std::vector<Code>(const std::string& text)>;
    explicit EditPictures(Find find) : find_(std::move(find)) {}

    /// Writes the text on the label, with the pictures in their places.
    void write(Label& label, const std::string& text) const;
    /// How long the code is with which the text ends; 0 when it ends with none.
    std::size_t lengthOfLast(const std::string& text) const;

private:
    Find find_;
};

}  // namespace engine
