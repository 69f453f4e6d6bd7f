#pragma once
#include "platform/FrameBuilder.h"
#include "platform/Painter.h"
#include "platform/PictureFile.h"
#include "platform/Sheet.h"
#include "platform/Window.h"

/// All there is between the world and the screen.
class Screen {
public:
    Screen(const std::string& title, glm::ivec2 size, bool isHidden) : window(title, size, isHidden) {
        painter_.rehearse(sheet_);
    }

    void draw() {
        sheet_.tidy();
        painter_.draw(builder_.build(), sheet_);
    }
    Picture picture() const { return painter_.picture(); }
    void save(const std::filesystem::path& file) const { savePicture(picture(), file); }

    Window window;

private:
    Sheet sheet_;
    FrameBuilder builder_{sheet_};
    Painter painter_;
};
