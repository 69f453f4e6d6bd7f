#pragma once
#include "engine/SceneObject.h"
#include "engine/Scenes.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"

/// The loading panel. Every scene change of the game goes through `StartLoadScene`; who asked for the change closes the
/// panel when the next screen is ready.
class PanelLoading : public Component {
public:
    Need<Image> progressImg;
    Need<Text> progressNum;
    Need<SceneObject> lightTf;       ///< a light that runs along the bar
    Need<SceneObject> particle_load; ///< where the light begins
    Need<SceneObject> particle_end;  ///< where the light ends

    /// Opens the panel if need be, shows its child that is named after the scene, fills the bar and changes to a scene.
    /// The change runs to its end whatever becomes of the caller and the panel. A scene that doesn't exist closes the
    /// panel, and the result says so.
    static SceneLoad StartLoadScene(const std::string& sceneStr);

    /// Goes through the scene "Data" to the preparation of a stage.
    static void SetLoadGamePool();

    /// Closes the panel, if it is open; during a load as soon as that has ended.
    static void Close();

    void onEnable() override;

    FIELDS(PanelLoading, progressImg, progressNum, lightTf, particle_load, particle_end)

private:
    static Sequence Load(std::string sceneStr, SceneLoad change);
    static Sequence LoadPool();
    Sequence Uncover();

    /// One frame of the bar; true when it is full. It runs by frames, whatever the load takes.
    bool ShowDisprogressGress();
    void Show(float progress);

    float ProgressShow = 0;
    bool isLoading = false;
    bool closeWhenLoaded = false;
};
