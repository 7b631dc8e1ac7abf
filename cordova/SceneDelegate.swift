import Cordova
import UIKit

/// Replaces the shell's own file of this name. Links to the app now arrive here, but the AppsFlyer plugin, which
/// passes them on to the pages, still waits for them in the app delegate.
class SceneDelegate: CDVSceneDelegate {
    override func scene(
        _ scene: UIScene, willConnectTo session: UISceneSession, options: UIScene.ConnectionOptions
    ) {
        super.scene(scene, willConnectTo: session, options: options)
        options.userActivities.forEach(passOn)
    }

    override func scene(_ scene: UIScene, continue userActivity: NSUserActivity) {
        super.scene(scene, continue: userActivity)
        passOn(userActivity)
    }

    private func passOn(_ activity: NSUserActivity) {
        let app = UIApplication.shared
        _ = app.delegate?.application?(app, continue: activity, restorationHandler: { _ in })
    }
}
